using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>One route that may lead to a goal.</summary>
public sealed class PathFindingProcess : IObjPooled
{
    const float AtOrigin = 1e-10f;

    public List<PathFindingProcessData> Datas { get; } = new(8);

    /// <summary>How far is to walk at the end, as the crow flies.</summary>
    public float Distance { get; private set; }

    public int CurProcessIndex { get; private set; }

    /// <summary>The transfer was asked for.</summary>
    public bool IsProcessRunning { get; set; }

    /// <summary>On foot from where the player is.</summary>
    public bool IsPlayerStart { get; set; }

    public PathFindingProcessData CurData => CurProcessIndex < Datas.Count ? Datas[CurProcessIndex] : default;

    /// <summary>Where walking begins; the zero point for a route that leads over no ground.</summary>
    public Vector3 StartPos
    {
        get
        {
            foreach (var data in Datas)
                if (data.StartPos.SquaredLength >= AtOrigin)
                    return data.StartPos;
            return default;
        }
    }

    public static PathFindingProcess Rent() => ZObjectPool<PathFindingProcess>.Shared.Rent();

    public static void Return(ref PathFindingProcess? process) => ZObjectPool<PathFindingProcess>.Shared.Return(ref process);

    public void AddProcess(int sceneId, int teleportId) => Datas.Add(new(sceneId, teleportId, default, default));

    public void AddProcess(int sceneId, Vector3 startPos, Vector3 endPos)
    {
        Datas.Add(new(sceneId, 0, startPos, endPos));
        Distance = (startPos - endPos).Length;
    }

    public bool NextProcess()
    {
        if (CurProcessIndex + 1 >= Datas.Count)
            return false;
        CurProcessIndex++;
        IsProcessRunning = false;
        return true;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        Datas.Clear();
        (Distance, CurProcessIndex, IsProcessRunning, IsPlayerStart) = (0, 0, false, false);
    }

    public void Recycle() => ZObjectPool<PathFindingProcess>.Shared.Recycle(this);
}
