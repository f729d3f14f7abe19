namespace Orvex.ZGame;

/// <summary>Until the server ends it.</summary>
public sealed class VehicleCtrlDead : VehicleCtrlBase;
