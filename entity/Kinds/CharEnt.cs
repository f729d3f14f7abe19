/*
 * Sets up the character of another player, or of a robot posing as one. OnPreInit decides the
 * ModelId by two routes, split on IsRobot: players take what FindCharacterModel returns, robots go
 * through the BotAI table. OnCreate then puts the model on the character layer, and OnDisappear
 * chooses between a transfer effect and the usual way out.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>The character of another player.</summary>
[ZPureComponentStorageType(typeof(CharEnt__Storage))]
public sealed partial class CharEnt : ZEntity<CharEnt>
{
    const int RobotModels = 770000, RobotModelCount = 30;

    public CharEnt() => (Skill, Buff, Bullet, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntChar;

    public override int WatchCount => 28;

    /// <summary>Played by the server.</summary>
    public bool IsRobot => (Uuid & 1 << 26) != 0;

    public override void Recycle() => ZObjectPool<CharEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        (IsStatic, IsStickGround) = (false, true);
        // IsRobot tests bit 26 of Uuid (67108864), since the shift binds tighter than the "&". A
        // robot without a row fails the init.
        if (!IsRobot)
        {
            ModelId = FindCharacterModel();
            return true;
        }
        if (!BotAITableBase.Rows.TryGetValue(BaseId, out var row))
            return false;
        // Next leaves out its upper bound, so a row with ModelID 0 gets a random model from 770001
        // to 770029.
        ModelId = row.ModelID != 0 ? row.ModelID : RobotModels + Random.Shared.Next(1, RobotModelCount);
        return true;
    }

    protected override void OnCreate() => Model!.SetAttrGoLayer(ZLayerUtils.LAYER_CHARACTER);

    protected override void OnDisappear(EDisappearType disappearType)
    {
        // The two transfer kinds set an effect attribute in place of the base handling, which they
        // skip.
        if (disappearType is EDisappearType.EDisappearTransferLeave or EDisappearType.EDisappearTransferPassLineLeave)
            SetAttr(EAttrLocalType.ETransferEffectType, (int)(disappearType == EDisappearType.EDisappearTransferLeave
                ? TransferAttrType.TransferAttrTypeCommonLeave : TransferAttrType.TransferAttrTypePassLineLeave));
        else
            base.OnDisappear(disappearType);
        // Runs after both branches, so a leader's queue goes away however the leader left.
        if (this.LeadsQueue())
            ZMagneticQueueMgr.Instance.RemoveQueue(Uuid);
    }
}
