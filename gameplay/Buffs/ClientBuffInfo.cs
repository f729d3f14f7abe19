using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Define;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A buff that only this client knows of. While it lives its logic runs, which may show something.</summary>
public sealed class ClientBuffInfo : IObjPooled
{
    const int Endless = -1;

    static readonly ZUniqueIdIntGenerator uuidGenerator_ = new();

    readonly Func<ZEntity> getHost_;
    readonly Action<LogicRuntimeBlock> forgetLogic_;
    LogicRuntimeBlock? buffLogic_;
    ZEntity? belongHost_;
    EBuffDestroyType destroyType_;

    public ClientBuffInfo()
    {
        getHost_ = () => belongHost_!;
        forgetLogic_ = _ => buffLogic_ = null;
    }

    public long BuffUuid { get; private set; }

    public int BuffId { get; private set; }

    /// <summary>Of the entity that it comes from.</summary>
    public long SourceUuid { get; private set; }

    /// <summary>What the giver tells those who act on the buff; -1 for nothing.</summary>
    public int UserIntParam { get; private set; }

    /// <summary>The frame's time when it began, in seconds.</summary>
    public double CreateTime { get; private set; }

    /// <summary>How often it lies on the entity.</summary>
    public int CurrentLayer { get; set; }

    /// <summary>In seconds; -1 for a buff that stays until somebody takes it away.</summary>
    public float BuffMaxLife { get; private set; }

    /// <summary>It goes with the next update.</summary>
    public bool IsInValid { get; set; }

    /// <param name="maxLife">0 leaves it to the table</param>
    /// <returns>null if there is no such buff</returns>
    public static ClientBuffInfo? Rent(ZEntity belongHost, int buffId, long sourceUuid, int intParam, float maxLife)
    {
        if (!BuffTableBase.Rows.TryGetValue(buffId, out var row, false))
            return null;
        var buff = ZObjectPool<ClientBuffInfo>.Shared.Rent();
        (buff.belongHost_, buff.BuffId, buff.SourceUuid, buff.UserIntParam) = (belongHost, buffId, sourceUuid, intParam);
        (buff.CreateTime, buff.CurrentLayer) = (ZTimeUtils.FrameTime, 1);
        buff.BuffMaxLife = maxLife != 0 ? maxLife : row.DestroyParam is [[_, var life, ..], ..] ? life : Endless;
        return buff;
    }

    /// <summary>Begins once the buff is listed, since its logic asks for it.</summary>
    public void Run()
    {
        if (belongHost_!.BattleLogicMgr.CreateAutoLogic(BuffId, EBattleDataType.EBuff, getHost_, false) is not { } block)
            return;
        buffLogic_ = block;
        block.BlockData.CustomData.Set(StringConstDefine.STAGE_KEY_CLIENT_BUFF_UUID, (int)BuffUuid);
        block.BlockData.CustomData.Set(StringConstDefine.STAGE_KEY_NEXT_BUFF, UserIntParam);
        (block.BlockData.Uuid, block.BlockData.OnLogicStop) = ((int)BuffUuid, forgetLogic_);
        block.Run(0);
    }

    public void AddBuffLayer() => CurrentLayer++;

    /// <summary>Marks a buff whose time is over.</summary>
    public void CheckBuffAlive()
    {
        if (!IsInValid && BuffMaxLife != Endless && ZTimeUtils.FrameTime - CreateTime > BuffMaxLife)
            (IsInValid, destroyType_) = (true, EBuffDestroyType.ETimeout);
    }

    public void OnRent() => BuffUuid = uuidGenerator_.GenerateId();

    public void OnRecycle()
    {
        if (belongHost_ is { } host)
        {
            host.Buff?.StopBuff(BuffId, (int)BuffUuid);
            if (destroyType_ == EBuffDestroyType.ETimeout && buffLogic_ is { } running)
                BattleLogicHelper.FireEventTrigger(EStageTrigger.EStageTrigger_OnClientBuffEnd, running.BlockUid, host);
            // The end may have been what the logic waited for.
            if (buffLogic_ is { } left)
                host.FireEvent(EEventLocalType.RemoveBattleLogicBlock, left.BlockUid);
        }
        (belongHost_, buffLogic_, destroyType_, IsInValid) = (null, null, EBuffDestroyType.EInterrupt, false);
    }

    public void Recycle() => ZObjectPool<ClientBuffInfo>.Shared.Recycle(this);
}
