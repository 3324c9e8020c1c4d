import Capacitor
import UIKit

/// iPhones let an app open no other page of the settings than its own, which has its use of positions, too.
@objc(SystemSettingsPlugin)
class SystemSettingsPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "SystemSettingsPlugin"
    let jsName = "SystemSettings"
    let pluginMethods: [CAPPluginMethod] = [CAPPluginMethod(name: "open", returnType: CAPPluginReturnPromise)]

    @objc func open(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            UIApplication.shared.open(URL(string: UIApplication.openSettingsURLString)!)
            call.resolve()
        }
    }
}
