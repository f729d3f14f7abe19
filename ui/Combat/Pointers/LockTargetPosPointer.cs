using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Leads to the enemy that the player keeps an eye on.</summary>
public sealed class LockTargetPosPointer : EnemyPosPointer
{
    protected override void Update()
    {
        if (!IsInited)
            return;
        if (ZWorld.Instance.LockTargetUuid is not 0 and var target)
            UpdatePointerByUuid(target);
        else
            SetVisible(false);
    }
}
