import Capacitor
import CoreLocation

/// Keeps the app running while the screen is off, until each name has been released. iPhones let an app do so that
/// follows the position, be it roughly.
@objc(WakeLockPlugin)
class WakeLockPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "WakeLockPlugin"
    let jsName = "WakeLock"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "acquire", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "release", returnType: CAPPluginReturnPromise)
    ]

    /// Seconds from one reading to the next, by name
    private var rhythms = [String: TimeInterval]()
    private var positions: CLLocationManager?
    private var alarm: Timer?

    @objc func acquire(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            self.rhythms[call.getString("name") ?? ""] = call.getDouble("interval", 3000) / 1000
            self.keepRunning()
            call.resolve()
        }
    }

    @objc func release(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            self.rhythms[call.getString("name") ?? ""] = nil
            self.keepRunning()
            call.resolve()
        }
    }

    private func keepRunning() {
        alarm?.invalidate()
        guard let shortest = rhythms.values.min() else {
            positions?.stopUpdatingLocation()
            positions = nil
            return
        }
        if positions == nil { positions = followPosition() }
        // Out of sight the page sleeps. Whatever it is asked wakes it for what is due, as its next reading is by then.
        alarm = Timer.scheduledTimer(withTimeInterval: shortest + 1, repeats: true) { [weak self] _ in
            self?.webView?.evaluateJavaScript("0")
        }
    }

    private func followPosition() -> CLLocationManager {
        let positions = CLLocationManager()
        positions.desiredAccuracy = kCLLocationAccuracyHundredMeters
        positions.allowsBackgroundLocationUpdates = true
        positions.pausesLocationUpdatesAutomatically = false
        positions.requestWhenInUseAuthorization()
        positions.startUpdatingLocation()
        return positions
    }
}
