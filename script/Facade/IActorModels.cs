namespace Orvex.ZGame;

/// <summary>What the bodies of actors look like.</summary>
public interface IActorModels
{
    /// <summary>Size of a rider against the body that vehicles are made for.</summary>
    float GetCharRideAdjustScale(ZEntity actor);
}
