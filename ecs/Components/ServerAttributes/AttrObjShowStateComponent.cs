using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct AttrObjShowStateComponent : IDisposable
{
    /// <summary>The condition types that the object's show states depend on; null while there are none.</summary>
    public readonly ZHashSet<int>? ConditionTypeSet => conditionTypeSet_;

    public void AddConditionType(int conditionType) => (conditionTypeSet_ ??= ZHashSet<int>.Rent()).Add(conditionType);

    public void Dispose() => ZHashSet<int>.Return(ref conditionTypeSet_);
}
