using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What buffs do, besides being there.
partial class BuffComp
{
    /// <summary>Whether another buff does the same.</summary>
    public bool HasProcessBesides<T>(int buffUuid) where T : BuffEffectProcess
    {
        foreach (var (uuid, processes) in processDict_)
            if (uuid != buffUuid)
                foreach (var process in processes.Values)
                    if (process is T)
                        return true;
        return false;
    }

    void doBuffEffect(int buffUuid, RepeatedField<BuffEffectLogicInfo>? logicInfos)
    {
        if (logicInfos == null)
            return;
        foreach (var info in logicInfos)
        {
            if (!processDict_.TryGetValue(buffUuid, out var processes))
                processDict_.Add(buffUuid, processes = []);
            if (!processes.TryGetValue(info.EffectType, out var process))
                processes.Add(info.EffectType, process = BuffEffectProcessFactor.GetBuffEffectProcess(info.EffectType));
            process?.Process(this, buffUuid, info);
        }
    }

    /// <summary>The player hears of buffs that he gets or gives.</summary>
    void doBuffTipsEffect(long fireUuid, int buffTableId)
    {
        if ((Host.IsPlayer || fireUuid == ZEntityMgr.Instance.PlayerUuid) && ZEntityMgr.Instance.TryGetEntity(fireUuid, out _)
            && BuffTableBase.GetTable(false)!.TryGetValue(buffTableId, out var row) && row.ShowHUDIcon.Length > 0)
            GlobalBroker.GetPublisher<OnHudBuffTipsEvent>().Publish(new(Host, new(true, true, row.ShowHUDIcon, row.Name)));
    }

    void EndProcesses(int buffUuid)
    {
        if (!processDict_.Remove(buffUuid, out var processes))
            return;
        foreach (var process in processes.Values)
            process?.Recycle();
    }

    void EndProcesses()
    {
        while (processDict_.Count > 0)
            EndProcesses(processDict_.Keys.First());
    }
}
