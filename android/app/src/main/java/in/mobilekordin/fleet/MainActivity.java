package in.mobilekordin.fleet;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {}
