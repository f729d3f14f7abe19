namespace Orvex.ZEffect;

/// <summary>Where binders of the streamed scene really are: their objects may stand elsewhere.</summary>
public static class EffectBinderCustomWorldPosition
{
    public static readonly Dictionary<int, Vector3> TempEffectBinderPositions = new(64);

    public static void Register(int instanceId, Vector3 position) => TempEffectBinderPositions[instanceId] = position;
    public static void UnRegister(int instanceId) => TempEffectBinderPositions.Remove(instanceId);
}
