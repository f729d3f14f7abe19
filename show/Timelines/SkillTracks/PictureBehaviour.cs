using Orvex.ZGame;

namespace Magic;

/// <summary>Changes an effect over the whole picture of a preview while its clip lasts.</summary>
[Serializable]
public abstract class PictureBehaviour<TData, TChange> : LastingBehaviour<TData> where TData : ShowDataBase, new() where TChange : PictureChange<TData>, new()
{
    TChange? change;

    private protected abstract void Tell(TChange change);

    private protected override void Begin() => change = new() { enable = true };

    private protected override void Show(TData data, float progress)
    {
        (change!.data, change.progress) = (data, progress);
        Tell(change);
    }

    private protected override void End()
    {
        change!.enable = false;
        Tell(change);
    }
}
