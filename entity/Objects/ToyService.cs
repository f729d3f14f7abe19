using DAraz;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A toy that is a drawing board shows the picture of its album that its state names.</summary>
[RegisterService]
public sealed class ToyService : ZSystemBase
{
    const uint AllRenderers = 0x3FFFFFFF;

    public ToyService(ISubscriber<PureComponentChangedEvent<AttrToyStateComponent>> subscriber) =>
        subscriber.Subscribe(static change =>
        {
            if (change.Aspect.Entity is ZEntity toy && toy.Model?.RenderComp is { } materials && FindPicture(toy, change.Read().Value.State) is { } picture)
                materials.SetV4ParamById(ZShaderParam.DrawPlaneUVOffset, picture, AllRenderers);
        }).DisposeWith(this);

    /// <summary>Where the picture lies in the album; null for toys that have none.</summary>
    internal static Vector4? FindPicture(ZEntity toy, int state)
    {
        var toyId = 0;
        if (ToyObjectTableBase.Rows.TryGetValue(toy.BaseId, out var toyObject))
            toyId = toyObject.ToyId;
        if (!ToyTableBase.Rows.TryGetValue(toyId, out var row) || row.ToyType != (int)EToyType.EDrawingBoard)
            return null;
        var size = row.AlbumPhotoSize;
        if (size.Length != 2)
        {
            ZDebug.LogError("invalid AlbumPhotoSize, toyConfigId={0}", row.Id);
            return null;
        }
        if (state > row.AlbumPhotoNum - 1)
        {
            ZDebug.LogError($"invalid toyState={state}, photoNum={row.AlbumPhotoNum}, uuid={toy.Uuid}, toyConfigId={row.Id}");
            return null;
        }
        // The album is one texture; its rows run downwards.
        float columns = size[0], rows = size[1];
        return new(1, 1, state % columns / columns, -(int)MathF.Floor(state / columns) / rows);
    }
}
