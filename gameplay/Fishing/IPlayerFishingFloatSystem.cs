using Orvex.ZGame;

/// <summary>Keeps the float on the water, and the fish below it.</summary>
public interface IPlayerFishingFloatSystem
{
    void CreateFloatEntity(Vector3 pos, Quaternion rot);
    void DestroyFloatEntity();

    /// <summary>Null until it has come into being.</summary>
    ZEntity? FloatEntity { get; }

    /// <summary>It dives once.</summary>
    void BiteHookFloatShowEffect();
}
