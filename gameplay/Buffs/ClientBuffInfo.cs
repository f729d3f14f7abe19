using DAraz.Pool;
using DAraz;
using Halvor;
using Orvex.Define;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A buff that only this client knows of.</summary>
public sealed class ClientBuffInfo : IObjPooled
{
    const int Endless = -1;

    static readonly ZObjectPool<ClientBuffInfo> pool_ = new(static () => new ClientBuffInfo(), 0, 0);
    static readonly ZUniqueIdIntGenerator uuidGenerator_ = new();

    readonly Func<ZEntity> getHost_;
    readonly Action<LogicRuntimeBlock> onLogicStop_;
    double createTime_;
    ZEntity? belongHost_;

    /// <summary>Null once it has ended.</summary>
    LogicRuntimeBlock? buffLogic_;
    bool isTimeout_;

    public ClientBuffInfo() => (getHost_, onLogicStop_) = (() => belongHost_!, _ => buffLogic_ = null);

    public long BuffUuid { get; private set; }

    public int BuffId { get; private set; }

    /// <summary>Of the entity that it comes from.</summary>
    public long SourceUuid { get; private set; }

    /// <summary>What the giver tells those who act on the buff; -1 for nothing.</summary>
    public int UserIntParam { get; private set; }

    /// <summary>In seconds; -1 for a buff that stays until somebody takes it away.</summary>
    public float BuffMaxLife { get; private set; }

    public int CurrentLayer { get; private set; }

    /// <summary>It goes with the next update.</summary>
    public bool IsInValid { get; set; }

    /// <param name="maxLife">0 leaves it to the table</param>
    /// <returns>null if there is no such buff</returns>
    public static ClientBuffInfo? Rent(ZEntity belongHost, int buffId, long sourceUuid, int intParam, float maxLife)
    {
        if (!BuffTableBase.GetTable(false)!.TryGetValue(buffId, out var row, false))
            return null;
        var buff = pool_.Rent();
        (buff.BuffId, buff.SourceUuid, buff.UserIntParam, buff.createTime_) = (buffId, sourceUuid, intParam, ZTimeUtils.FrameTime);
        buff.BuffMaxLife = maxLife != 0 ? maxLife : row.DestroyParam is [[_, var life, ..], ..] ? life : Endless;
        (buff.belongHost_, buff.CurrentLayer) = (belongHost, 1);
        buff.RunLogic();
        return buff;
    }

    public void AddBuffLayer() => CurrentLayer++;

    /// <summary>Marks a buff whose time is over.</summary>
    public void CheckBuffAlive()
    {
        if (!IsInValid && BuffMaxLife != Endless && ZTimeUtils.FrameTime - createTime_ > BuffMaxLife)
            isTimeout_ = IsInValid = true;
    }

    public void OnRent() => BuffUuid = uuidGenerator_.GenerateId();

    /// <summary>Its logic hears of a time that has run out, not of a buff that was taken away.</summary>
    public void OnRecycle()
    {
        belongHost_?.Buff?.StopBuff(BuffId, (int)BuffUuid);
        if (isTimeout_ && buffLogic_ is { } ending)
            BattleLogicHelper.FireEventTrigger(EStageTrigger.EStageTrigger_OnClientBuffEnd, ending.BlockUid, belongHost_);
        if (buffLogic_ is { } running)
            belongHost_!.BattleLogicMgr.RemoveLogic(running.BlockUid);
        (belongHost_, buffLogic_, IsInValid, isTimeout_) = (null, null, false, false);
    }

    public void Recycle() => pool_.Recycle(this);

    void RunLogic()
    {
        buffLogic_ = belongHost_!.BattleLogicMgr.CreateAutoLogic(BuffId, EBattleDataType.EBuff, getHost_, false);
        if (buffLogic_ is not { } block)
            return;
        (block.BlockData.Uuid, block.BlockData.OnLogicStop) = ((int)BuffUuid, onLogicStop_);
        block.BlockData.CustomData.Set(StringConstDefine.STAGE_KEY_CLIENT_BUFF_UUID, (int)BuffUuid);
        block.BlockData.CustomData.Set(StringConstDefine.STAGE_KEY_NEXT_BUFF, UserIntParam);
        block.Run(0);
    }
}
