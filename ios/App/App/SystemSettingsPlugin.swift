import AVFoundation
import Capacitor
import CoreLocation
import UIKit

/// Opens the phone's settings, and tells what they allow the app. iPhones let an app open no other page of them than its
/// own, which has its use of positions, too.
@objc(SystemSettingsPlugin)
class SystemSettingsPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "SystemSettingsPlugin"
    let jsName = "SystemSettings"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "open", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "checkPermissions", returnType: CAPPluginReturnPromise)
    ]

    @objc func open(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            UIApplication.shared.open(URL(string: UIApplication.openSettingsURLString)!)
            call.resolve()
        }
    }

    @objc override func checkPermissions(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            let camera = AVCaptureDevice.authorizationStatus(for: .video) == .authorized
            let exactLocation = CLLocationManager().accuracyAuthorization == .fullAccuracy
            call.resolve(["camera": camera ? "granted" : "denied", "exactLocation": exactLocation ? "granted" : "denied"])
        }
    }
}
