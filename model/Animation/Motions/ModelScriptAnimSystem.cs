/*
 * Moves the Root_J node of scene objects from a start to an end position over a set time.
 * ElapsedTime doubles as the state: below zero nothing runs, and from zero on Tick advances it.
 * The time of culled models stands still, so they go on from where they were.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets the bodies of things in the scene go from one place to another.</summary>
[RegisterService]
public sealed class ModelScriptAnimSystem : ZSystemBase, ITickable
{
    const string Root = "Root_J";

    readonly IPureEntityQuery<ModelAttrScriptAnimComponent> query_;

    public ModelScriptAnimSystem(IPureEntityQuery<ModelAttrScriptAnimComponent> query)
    {
        query_ = query;
        query.OnAdd.Subscribe(static added => added.Entity.PureComponents.Get<ModelAttrScriptAnimComponent>().ElapsedTime = -1).DisposeWith(this);
    }

    public void Tick()
    {
        foreach (var aspect in query_)
            if (aspect.Entity is ZModel { IsCulled: false, EntType: EEntityType.EntSceneObject } model)
                updateAnim(model, Time.DeltaTime);
    }

    static void updateAnim(ZModel model, float deltaTime)
    {
        ref var way = ref model.PureComponents.Get<ModelAttrScriptAnimComponent>();
        if (way.ElapsedTime < 0)
            return;
        way.ElapsedTime += deltaTime;
        // Sampled before the end is checked: with a Time of 1, an elapsed 1.05 is still sampled as
        // 1, and only then does the way end.
        way.CurPos = ZScriptAnimUtil.SampleAnim(way.StartPos, way.EndPos, way.Time, way.ElapsedTime, way.CurveEase, way.CurveManual);
        model.ModelGoComp?.ModelScenode?.SetLocalPosition(Root, way.CurPos);
        if (way.ElapsedTime >= way.Time)
            way.ElapsedTime = -1;
    }
}
