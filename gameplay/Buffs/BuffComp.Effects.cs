/*
 * Runs the effects of buffs through one process object for each buff and kind of effect, kept in
 * processDict_. A message about a buff leads to doBuffEffect, which finds or makes the process and
 * hands it the data. EndProcesses recycles them, which undoes what they did.
 */
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What buffs do, besides being there.
partial class BuffComp
{
    /// <summary>What the latest buff with such an effect does; null if there is none. What ends counts no longer.</summary>
    public T? LatestProcess<T>() where T : BuffEffectProcess
    {
        // The highest uuid counts as the latest: with 5 and 9 both having a T, 9 wins in whatever
        // order they are listed.
        var (latest, found) = (int.MinValue, default(T));
        foreach (var (uuid, processes) in processDict_)
            if (uuid >= latest)
                foreach (var process in processes.Values)
                    if (process is T same)
                        (latest, found) = (uuid, same);
        return found;
    }

    void doBuffEffect(int buffUuid, RepeatedField<BuffEffectLogicInfo>? logicInfos)
    {
        if (logicInfos == null)
            return;
        foreach (var info in logicInfos)
        {
            // A second effect of the same kind reaches the same process. Null is stored too, so an
            // unknown kind asks the factory once for each buff.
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
            && BuffTableBase.Rows.TryGetValue(buffTableId, out var row) && row.ShowHUDIcon.Length > 0)
            GlobalBroker.GetPublisher<OnHudBuffTipsEvent>().Publish(new(Host, new(true, true, row.ShowHUDIcon, row.Name)));
    }

    void EndProcesses(int buffUuid)
    {
        // Taken out before recycling, so that LatestProcess no longer finds it while it stops.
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
