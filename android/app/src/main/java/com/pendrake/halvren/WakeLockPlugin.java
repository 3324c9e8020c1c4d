package com.pendrake.halvren;

import android.Manifest;
import android.content.Intent;
import android.view.View;
import android.webkit.WebView;
import com.getcapacitor.PermissionState;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;
import com.getcapacitor.annotation.PermissionCallback;
import java.util.HashSet;
import java.util.Set;

/** Keeps the app running while the screen is off, until each name has been released. */
@CapacitorPlugin(
    name = "WakeLock",
    permissions = {
        @Permission(
            alias = "location",
            strings = { Manifest.permission.ACCESS_COARSE_LOCATION, Manifest.permission.ACCESS_FINE_LOCATION }
        ),
        @Permission(alias = "notice", strings = { Manifest.permission.POST_NOTIFICATIONS })
    }
)
public class WakeLockPlugin extends Plugin {

    private final Set<String> names = new HashSet<>();

    @PluginMethod
    public void acquire(PluginCall call) {
        names.add(call.getString("name"));
        requestPermissionForAliases(new String[] { "location", "notice" }, call, "start");
    }

    @PermissionCallback
    private void start(PluginCall call) {
        // Without the permission Android would end the whole app.
        if (getPermissionState("location") != PermissionState.GRANTED) {
            call.reject("Not allowed");
            return;
        }
        try {
            // By now the way may have ended.
            if (!names.isEmpty()) getContext().startService(service());
            call.resolve();
        } catch (IllegalStateException inBackground) {
            call.reject("Not in the background");
        }
    }

    @PluginMethod
    public void release(PluginCall call) {
        names.remove(call.getString("name"));
        if (names.isEmpty()) getContext().stopService(service());
        call.resolve();
    }

    /** Android stops the clocks of a page that has been out of sight for five minutes, unless it takes it for visible. */
    @Override
    protected void handleOnStop() {
        WebView page = getBridge().getWebView();
        if (!names.isEmpty()) page.postDelayed(() -> page.dispatchWindowVisibilityChanged(View.VISIBLE), 1000);
    }

    private Intent service() {
        return new Intent(getContext(), OnTheWayService.class);
    }
}
