using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells each new entity at which speeds the steps of its model fit its movement.</summary>
[RegisterService]
public sealed class SpeedSystem : ZSystemBase
{
    public SpeedSystem(IPureEntityQuery<SpeedComponent> query) => query.OnAdd.Subscribe(static added =>
    {
        if (added.Entity is ZEntity entity)
            Begin(entity);
    }).DisposeWith(this);

    static void Begin(ZEntity entity)
    {
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        speed.AnimResFactor = speed.AnimSpeed = 1;
        speed.MoveAnimSpeedTypeFactor = speed.SummonModelMoveAnimSpeedTypeFactor = 1;
        speed.SummonModelWalkVelocityReciprocal = speed.SummonModelRunVelocityReciprocal = speed.SummonModelDashVelocityReciprocal = 1;
        speed.MoveAnimModelFactor = speed.ModelWalkVelocityReciprocal = speed.ModelRunVelocityReciprocal = speed.ModelDashVelocityReciprocal = 1;
        if (ModelTableBase.GetTable(true)!.TryGetValue(entity.ModelId, out var row, false))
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

    static float Reciprocal(float velocity) => velocity > 0 ? 1 / velocity : 1;
}
