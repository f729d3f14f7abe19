namespace Orvex.ZGame;

/// <summary>Steers a vehicle.</summary>
public sealed class PlayerCtrlRideControl : PlayerCtrlSeat;
