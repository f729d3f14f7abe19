using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Shows how far a thing has been broken: the fewer hit points it has, the fewer of its parts are there.</summary>
public sealed class SceneObjDestructibleStateCtrl : VeltBehaviour
{
    [Serializable]
    public sealed class DestructibleObjectList
    {
        public Scenode?[]? ObjectList;
    }

    /// <summary>One for each stage. Those of the last are there only after a reset.</summary>
    public DestructibleObjectList?[]? ObjectPool;

    public void OnHpChange(float maxHp, float curHp)
    {
        if (ObjectPool is { Length: > 0 } stages)
            Show((int)reMap(maxHp > 0 ? curHp / maxHp : 0, 0, stages.Length - 1));
    }

    public void Reset() => Show(int.MaxValue);

    public static float reMap(float value, float min, float max) => MathF.Floor(min + (max - min) * Math.Clamp(value, 0, 1));

    void Show(int stages)
    {
        for (var i = 0; i < ObjectPool?.Length; i++)
            foreach (var part in ObjectPool[i]?.ObjectList ?? [])
                if (part is not null && part)
                    part.SetActive(i < stages);
    }
}
