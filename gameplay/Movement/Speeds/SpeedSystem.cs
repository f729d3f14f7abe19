/*
 * Sets the playing speed of models from the animation speed of their entities on each tick, and
 * fills the SpeedComponent of an entity when it is added. Begin runs from the query's OnAdd and
 * writes the starting factors; Tick reads the animation speed and hands it to Follow for the
 * entity's model and for its summoned one. The player's effects get their scale separately, from
 * the battle frame speed.
 */
using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>Lets bodies play as fast as their entities live, and tells new ones at which speeds the steps of their model fit their movement.</summary>
[RegisterService]
public sealed class SpeedSystem : ZSystemBase, ITickable
{
    readonly IPureEntityQuery<SpeedComponent> query_;

    public SpeedSystem(IPureEntityQuery<SpeedComponent> query)
    {
        query_ = query;
        query.OnAdd.Subscribe(static added =>
        {
            if (added.Entity is ZEntity entity)
                Begin(entity);
        }).DisposeWith(this);
    }

    public void Tick()
    {
        foreach (var aspect in query_)
            if (aspect.Entity is ZEntity { IsStatic: false } entity && ZEntityHelper.GetEntityNeedUpdate(entity))
            {
                var speed = entity.GetAttrAnimSpeed();
                Follow(entity.Model, speed);
                if (ZModelManager.Instance.TryGetSingleSummonModel(entity, out var summoned))
                    Follow(summoned, speed);
            }
        // A blow that halts the player halts what he plays with it. Effects know nothing of steps.
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            player.Model?.GetZModelComp<EffectComp>()?.SetEffectSpeedScale(player.GetAttrBattleFrameSpeed());
    }

    static void Follow(ZModel? model, float speed)
    {
        // A culled model keeps the speed it had and catches up on a later tick, once it is no
        // longer culled.
        if (model is not { IsCulled: false, AnimComp: { } body })
            return;
        // Steps keep pace with the ground by themselves.
        if (speed > 0 && body.IsStepping)
            speed = 1;
        // Must be read before body.Speed is overwritten: only a step from 0 to above 0, such as 0
        // to 1.2, restarts the current state below.
        var isThawing = Mathf.Approximately(body.Speed, 0) && speed > 0;
        body.Speed = speed;
        model.AnimHeadComp?.Speed = speed;
        model.AnimHairComp?.Speed = speed;
        model.AnimBackComp?.Speed = speed;
        if (isThawing)
            body.PlayCurrentState(false, true);
    }

    static void Begin(ZEntity entity)
    {
        // By reference, so the writes land in the stored component and not in a copy.
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        speed.AnimResFactor = speed.AnimSpeed = 1;
        speed.MoveAnimSpeedTypeFactor = speed.SummonModelMoveAnimSpeedTypeFactor = 1;
        speed.SummonModelWalkVelocityReciprocal = speed.SummonModelRunVelocityReciprocal = speed.SummonModelDashVelocityReciprocal = 1;
        speed.MoveAnimModelFactor = speed.ModelWalkVelocityReciprocal = speed.ModelRunVelocityReciprocal = speed.ModelDashVelocityReciprocal = 1;
        // Without a row the neutral ones above stay.
        if (ModelTableBase.Rows.TryGetValue(entity.ModelId, out var row, false))
        {
            speed.MoveAnimModelFactor = row.MoveAnimSpeed > 0 ? row.MoveAnimSpeed : 1;
            speed.ModelWalkVelocityReciprocal = Reciprocal(row.WalkVelocity);
            speed.ModelRunVelocityReciprocal = Reciprocal(row.RunVelocity);
            speed.ModelDashVelocityReciprocal = Reciprocal(row.DashVelocity);
            speed.ModelMoveAnimMaxFactor = row.MoveAnimMaxFactor;
        }
        entity.SetAttrSkillStageTimeFactor(1);
        entity.SetAttrAnimSpeedDirty(true);
    }

    /// <summary>
    /// 4 gives 0.25. Zero and below give the neutral 1, which also avoids a division by zero.
    /// </summary>
    static float Reciprocal(float velocity) => velocity > 0 ? 1 / velocity : 1;
}
