namespace Orvex.ZGame;

/// <summary>What the bodies of actors look like.</summary>
public interface IActorModels
{
    void SetAttr<T>(IActor actor, EAttrModelType type, T value);

    /// <summary>Size of a rider against the body that vehicles are made for.</summary>
    float GetCharRideAdjustScale(IActor actor);

    float GetAttrGoRadius(IActor actor);
}
