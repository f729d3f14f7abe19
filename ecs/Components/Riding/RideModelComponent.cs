using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The models that the entity rides on.</summary>
public struct RideModelComponent
{
    public ZPureEntity? MountModel;
    public ZPureEntity? VehicleModel;
}
