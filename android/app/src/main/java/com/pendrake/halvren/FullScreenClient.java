package com.pendrake.halvren;

import android.app.Activity;
import android.content.pm.ActivityInfo;
import android.view.View;
import android.view.ViewGroup;
import android.view.Window;
import androidx.core.view.WindowCompat;
import androidx.core.view.WindowInsetsCompat;
import androidx.core.view.WindowInsetsControllerCompat;
import com.getcapacitor.Bridge;
import com.getcapacitor.BridgeWebChromeClient;

/** Lets videos fill the screen, and turn with the phone. Capacitor's own client ends that as it begins. */
class FullScreenClient extends BridgeWebChromeClient {

    private final Activity activity;
    private View video;
    private int orientation;

    FullScreenClient(Bridge bridge) {
        super(bridge);
        activity = bridge.getActivity();
    }

    @Override
    public void onShowCustomView(View view, CustomViewCallback callback) {
        video = view;
        screen().addView(video);
        bars().hide(WindowInsetsCompat.Type.systemBars());
        orientation = activity.getRequestedOrientation();
        activity.setRequestedOrientation(ActivityInfo.SCREEN_ORIENTATION_SENSOR);
    }

    @Override
    public void onHideCustomView() {
        activity.setRequestedOrientation(orientation);
        bars().show(WindowInsetsCompat.Type.systemBars());
        screen().removeView(video);
    }

    private ViewGroup screen() {
        return (ViewGroup) activity.getWindow().getDecorView();
    }

    private WindowInsetsControllerCompat bars() {
        Window window = activity.getWindow();
        WindowInsetsControllerCompat bars = WindowCompat.getInsetsController(window, window.getDecorView());
        bars.setSystemBarsBehavior(WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE);
        return bars;
    }
}
