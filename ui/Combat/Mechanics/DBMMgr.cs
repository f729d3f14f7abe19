using Halvor;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

/// <summary>Keeps what the server announces of great enemies, until it says that nothing goes on any more.</summary>
public sealed class DBMMgr : ZSingleton<DBMMgr>, ILifecycle
{
    readonly ZEventHandler<RepeatedField<int>, long> eventHandler_;

    public DBMMgr() => eventHandler_ = new(onDBMDatacChanged);

    /// <summary>By the rows of the table.</summary>
    public Dictionary<int, DBMDataInfo> DbmInfoDict { get; } = [];

    public void Init() => ZWorld.Instance.RegWorldEvent(EEventLocalType.DBMDatacChanged, eventHandler_);

    public void UnInit()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.DBMDatacChanged, eventHandler_);
        DbmInfoDict.Clear();
    }

    /// <param name="skillCds">row, seconds and a third number; what is missing is 0, and nothing but 0 ends all</param>
    void onDBMDatacChanged(RepeatedField<int> skillCds, long startTime)
    {
        var (id, duration) = (At(0), At(1));
        if ((id, duration, At(2)) == (0, 0, 0))
            DbmInfoDict.Clear();
        else if (!DbmTableBase.Rows.TryGetValue(id, out var row))
        {
            ZDebug.LogError("Dbm config is empty,DBM ID:{0}!", id);
            return;
        }
        else if ((duration = duration == 0 ? row.CountCDTime : duration) == 0)
        {
            ZDebug.LogError("Dbm Duration is Zero,DBM ID:{0}!", id);
            return;
        }
        else
            DbmInfoDict[id] = new() { BeginTime = startTime, Duration = duration, DbmId = id, Name = row.Content };
        ZWorld.Instance.FireWorldEvent(EEventLocalType.DBMViewDataChanged);

        int At(int place) => place < skillCds.Count ? skillCds[place] : 0;
    }
}
