import Capacitor
import CoreLocation

/// Keeps the app running while the screen is off, until each name has been released. iPhones let an app do so that
/// follows the position, be it roughly.
@objc(WakeLockPlugin)
class WakeLockPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "WakeLockPlugin"
    let jsName = "WakeLock"
    let pluginMethods = [
        CAPPluginMethod(name: "acquire", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "release", returnType: CAPPluginReturnPromise)
    ]

    private var names = Set<String>()
    private var positions: CLLocationManager?
    private var alarm: Timer?

    @objc func acquire(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            self.names.insert(call.getString("name") ?? "")
            if self.positions == nil { self.start() }
            call.resolve()
        }
    }

    @objc func release(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            self.names.remove(call.getString("name") ?? "")
            if self.names.isEmpty { self.stop() }
            call.resolve()
        }
    }

    private func start() {
        let positions = CLLocationManager()
        positions.desiredAccuracy = kCLLocationAccuracyHundredMeters
        positions.allowsBackgroundLocationUpdates = true
        positions.pausesLocationUpdatesAutomatically = false
        positions.requestWhenInUseAuthorization()
        positions.startUpdatingLocation()
        self.positions = positions
        // Out of sight the page sleeps. Whatever it is asked wakes it for what is due.
        alarm = Timer.scheduledTimer(withTimeInterval: 3, repeats: true) { [weak self] _ in
            self?.webView?.evaluateJavaScript("0")
        }
    }

    private func stop() {
        positions?.stopUpdatingLocation()
        positions = nil
        alarm?.invalidate()
        alarm = nil
    }
}
