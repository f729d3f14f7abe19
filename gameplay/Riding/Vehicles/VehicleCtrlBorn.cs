namespace Orvex.ZGame;

/// <summary>Until the player moves it.</summary>
public sealed class VehicleCtrlBorn : VehicleCtrlBase;
