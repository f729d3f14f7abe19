namespace Orvex.ZGame;

public struct VehicleEntityTag;
