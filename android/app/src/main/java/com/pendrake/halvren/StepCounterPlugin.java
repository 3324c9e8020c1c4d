package com.pendrake.halvren;

import android.Manifest;
import android.content.Context;
import android.content.SharedPreferences;
import android.hardware.Sensor;
import android.hardware.SensorEvent;
import android.hardware.SensorEventListener;
import android.hardware.SensorManager;
import android.os.Build;
import com.getcapacitor.JSObject;
import com.getcapacitor.PermissionState;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;
import com.getcapacitor.annotation.PermissionCallback;
import java.text.SimpleDateFormat;
import java.util.Date;
import java.util.Locale;

/** Android tells the steps since the phone was started. Those of today are added up from one reading to the next. */
@CapacitorPlugin(
    name = "StepCounter",
    permissions = @Permission(alias = "steps", strings = { Manifest.permission.ACTIVITY_RECOGNITION })
)
public class StepCounterPlugin extends Plugin implements SensorEventListener {

    private SharedPreferences counted;
    private boolean counting;

    @Override
    public void load() {
        counted = getContext().getSharedPreferences("steps", Context.MODE_PRIVATE);
    }

    @PluginMethod
    public void countSteps(PluginCall call) {
        boolean asks = Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q;
        if (asks && getPermissionState("steps") == PermissionState.PROMPT) {
            requestPermissionForAlias("steps", call, "answer");
        } else {
            answer(call);
        }
    }

    @PermissionCallback
    private void answer(PluginCall call) {
        if (!counting) {
            SensorManager sensors = (SensorManager) getContext().getSystemService(Context.SENSOR_SERVICE);
            Sensor counter = sensors.getDefaultSensor(Sensor.TYPE_STEP_COUNTER);
            counting = counter != null && sensors.registerListener(this, counter, SensorManager.SENSOR_DELAY_NORMAL);
        }
        JSObject answer = new JSObject();
        if (counted.getString("day", "").equals(call.getString("day"))) answer.put("steps", counted.getInt("steps", 0));
        call.resolve(answer);
    }

    @Override
    public void onSensorChanged(SensorEvent event) {
        String day = new SimpleDateFormat("yyyy-MM-dd", Locale.US).format(new Date());
        int sinceStart = (int) event.values[0];
        int last = counted.getInt("sinceStart", 0);
        int steps = 0;
        if (day.equals(counted.getString("day", ""))) {
            // A phone that was started anew has begun at nothing.
            steps = counted.getInt("steps", 0) + (sinceStart < last ? sinceStart : sinceStart - last);
        }
        counted.edit().putString("day", day).putInt("sinceStart", sinceStart).putInt("steps", steps).apply();
    }

    @Override
    public void onAccuracyChanged(Sensor sensor, int accuracy) {}
}
