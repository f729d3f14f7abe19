using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>The running logics of one entity.</summary>
public sealed class BattleLogicStageMgr : IObjPooled
{
    /// <summary>In the order in which they began.</summary>
    readonly List<LogicRuntimeBlock> blocks_ = [];
    readonly ZEventHandler<int> removeLogicHandler_;

    /// <summary>Blocks are only added meanwhile; who is removed goes at the end.</summary>
    bool isUpdating_;

    public BattleLogicStageMgr() => removeLogicHandler_ = new(RemoveLogic);

    public static BattleLogicStageMgr Rent(ZEntity host)
    {
        var manager = ZObjectPool<BattleLogicStageMgr>.Shared.Rent();
        host.RegEvent(EEventLocalType.RemoveBattleLogicBlock, manager.removeLogicHandler_);
        return manager;
    }

    /// <summary>Ends all logics: their owners hear of it.</summary>
    public void OnDestroy(ZEntity host)
    {
        host.UnregEvent(EEventLocalType.RemoveBattleLogicBlock, removeLogicHandler_);
        for (var i = 0; i < blocks_.Count; i++)
            Guarded(blocks_[i], static (block, _) => block.Stop(), 0);
        if (!isUpdating_)
            Sweep();
    }

    /// <summary>A logic that ends stays until the next update, for its owner to read it.</summary>
    public void Update(float dt)
    {
        if (blocks_.Count == 0)
            return;
        Sweep();
        isUpdating_ = true;
        // Those that begin now take their first step next time.
        for (int i = 0, count = blocks_.Count; i < count && i < blocks_.Count; i++)
            Guarded(blocks_[i], static (block, dt) => block.OnStageUpdate(dt), dt);
        isUpdating_ = false;
    }

    /// <param name="logicConfigId">of a skill effect, a buff or a bullet</param>
    /// <param name="getHost">on whom the logic acts</param>
    /// <param name="isRunNow">false lets the owner prepare it and run it himself</param>
    /// <returns>null for an id below 1 and without a host</returns>
    public LogicRuntimeBlock? CreateAutoLogic(int logicConfigId, EBattleDataType dataType, Func<ZEntity>? getHost, bool isRunNow)
    {
        if (logicConfigId < 1 || getHost == null)
            return null;
        var block = LogicRuntimeBlock.Rent();
        (block.BlockData.LogicDataId, block.BlockData.DataType, block.StageData.GetHost) = (logicConfigId, dataType, getHost);
        blocks_.Add(block);
        if (isRunNow)
            block.Run(0);
        return block;
    }

    public void RemoveLogic(int uid)
    {
        foreach (var block in blocks_)
            if (block.BlockUid == uid)
            {
                block.Stop();
                // Its owner may have removed it once more.
                if (!isUpdating_ && blocks_.Remove(block))
                    block.Recycle();
                return;
            }
    }

    public void OnRent() => isUpdating_ = false;

    public void OnRecycle() => Sweep();

    public void Recycle() => ZObjectPool<BattleLogicStageMgr>.Shared.Recycle(this);

    void Sweep()
    {
        for (var i = blocks_.Count - 1; i >= 0; i--)
            if (blocks_[i] is { LogicIsEnd: true } block)
            {
                blocks_.RemoveAt(i);
                block.Recycle();
            }
    }

    /// <summary>A logic that fails ends, and the others go on.</summary>
    static void Guarded(LogicRuntimeBlock block, Action<LogicRuntimeBlock, float> step, float dt)
    {
        try
        {
            step(block, dt);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
            try
            {
                block.Stop();
            }
            catch (Exception again)
            {
                ZDebug.LogError(again);
            }
        }
    }
}
