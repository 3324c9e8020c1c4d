import Capacitor

class ViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(StepCounterPlugin())
        bridge?.registerPluginInstance(WakeLockPlugin())
        bridge?.registerPluginInstance(SystemSettingsPlugin())
        // A swipe from the left edge goes back.
        webView?.allowsBackForwardNavigationGestures = true
    }
}
