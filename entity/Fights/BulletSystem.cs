using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>The server moves a bullet on to another stage.</summary>
[RegisterService]
public sealed class BulletSystem : ZSystemBase
{
    public BulletSystem(ISubscriber<ChangeBulletStageEvent> changes) =>
        changes.Subscribe(static change => change.Entity.GetComponent<BulletComp>()?.ForceSwitchStage(change.StageId)).DisposeWith(this);
}
