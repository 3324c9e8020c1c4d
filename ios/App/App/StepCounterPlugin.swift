import Capacitor
import CoreMotion

@objc(StepCounterPlugin)
class StepCounterPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "StepCounterPlugin"
    let jsName = "StepCounter"
    let pluginMethods: [CAPPluginMethod] = [CAPPluginMethod(name: "countSteps", returnType: CAPPluginReturnPromise)]

    private let pedometer = CMPedometer()

    @objc func countSteps(_ call: CAPPluginCall) {
        let format = DateFormatter()
        format.locale = Locale(identifier: "en_US_POSIX")
        format.dateFormat = "yyyy-MM-dd"
        guard let start = format.date(from: call.getString("day") ?? ""),
              let end = Calendar.current.date(byAdding: .day, value: 1, to: start) else {
            return call.reject("Not a day")
        }
        pedometer.queryPedometerData(from: start, to: end) { counted, _ in
            call.resolve(counted.map { ["steps": $0.numberOfSteps.intValue] } ?? [:])
        }
    }
}
