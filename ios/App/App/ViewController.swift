import Capacitor
import WebKit

class ViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(StepCounterPlugin())
        bridge?.registerPluginInstance(WakeLockPlugin())
        bridge?.registerPluginInstance(SystemSettingsPlugin())
        hearOnlyTheApp()
        // A swipe from the left edge goes back.
        webView?.allowsBackForwardNavigationGestures = true
    }

    /// Capacitor would let the pages of cameras use the phone, too, which lie in a frame of the app.
    private func hearOnlyTheApp() {
        guard let messages = webView?.configuration.userContentController,
              let capacitor = webView?.navigationDelegate as? WKScriptMessageHandler else { return }
        messages.removeScriptMessageHandler(forName: "bridge")
        messages.add(MainFrameHandler(capacitor), name: "bridge")
    }
}

private class MainFrameHandler: NSObject, WKScriptMessageHandler {
    private weak var next: WKScriptMessageHandler?

    init(_ next: WKScriptMessageHandler) {
        self.next = next
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame { next?.userContentController(controller, didReceive: message) }
    }
}
