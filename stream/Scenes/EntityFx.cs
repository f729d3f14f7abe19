using DAraz.Pool;
using Orvex.Core;
using VeltEngine;

namespace Orvex.Streaming;

/// <summary>An effect. It is told every frame whether anybody sees it.</summary>
public sealed class EntityFx : EntityRaw
{
    Component? effectBinder_;

    protected override void OnObjLoaded(in StreamingRawTmplet p)
    {
        if (GlobalParameters.EffectType is not { } type || Root!.GetComponent(type) is not { } binder)
            return;
        effectBinder_ = binder;
        GlobalParameters.UpdateEffectBinderRealPositionHandle?.Invoke(binder, p.Bounds.Center);
        EntityManager.FxList.Add(this);
    }

    public void UpdateGrade()
    {
        if (effectBinder_)
            GlobalParameters.UpdateEffectGradeHandle?.Invoke(effectBinder_!, Layer == EntityManager.LAYER_CULL);
    }

    /// <summary>An effect fades by its grade and keeps its layer.</summary>
    protected override void PutInto(int layer) { }

    public override void Unload()
    {
        base.Unload();
        EntityManager.FxList.Remove(this);
        effectBinder_ = null;
    }

    public override void Recycle() => ZObjectPool<EntityFx>.Shared.Recycle(this);
}
