using DAraz.Pool;

namespace Orvex.ZGame;

// What the layers of a model's animation are asked to play. The component owns the requests; each goes back when another takes its place.
public static partial class EntityAttrExtensions
{
    /// <summary>The request that plays: the one of the highest level.</summary>
    public static AnimBaseData? GetHighestAnimBase(this ZModel model)
    {
        if (!model.PureComponents.Has<ModelAttrAnimBaseComponent>())
            return null;
        ref readonly var layer = ref model.PureComponents.Get<ModelAttrAnimBaseComponent>();
        return (AnimBaseData?)(layer.HighLevelAnimBaseArray?.LastOrDefault(data => data != null) ?? layer.AnimBaseData);
    }

    /// <summary>Whether anything but the ordinary request plays.</summary>
    public static bool IsPlayingHighLevelAnim(this ZModel model) =>
        model.PureComponents.Has<ModelAttrAnimBaseComponent>()
        && model.PureComponents.Get<ModelAttrAnimBaseComponent>().HighLevelAnimBaseArray is { } high && high.Any(data => data != null);

    public static void SetAttrAnimBase(this ZModel model, AnimBaseData? data) => model.SetAttrAnimBaseWithLevel(data, EAnimBaseLevel.ENormal);

    /// <param name="data">null ends what plays at this level</param>
    public static void SetAttrAnimBaseWithLevel(this ZModel model, AnimBaseData? data, EAnimBaseLevel level)
    {
        if ((uint)level >= (uint)EAnimBaseLevel.ECount || !model.PureComponents.Has<ModelAttrAnimBaseComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrAnimBaseComponent>();
        if (level == EAnimBaseLevel.ENormal)
            Replace(ref writer.Value.AnimBaseData, data);
        else
            Replace(ref (writer.Value.HighLevelAnimBaseArray ??= ZArrayPool<IObjPooled?>.Shared.Rent((int)EAnimBaseLevel.EHighHighHigh, true))[(int)level - 1], data);
    }

    public static void SetAttrAnimUpper(this ZModel model, AnimUpperData? data)
    {
        if (!model.PureComponents.Has<ModelAttrAnimUpperComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrAnimUpperComponent>();
        Replace(ref writer.Value.Value, data);
    }

    public static void SetAttrAnimAdditive(this ZModel model, AnimAdditiveData? data)
    {
        if (!model.PureComponents.Has<ModelAttrAnimAdditiveComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrAnimAdditiveComponent>();
        Replace(ref writer.Value.Value, data);
    }

    static void Replace(ref IObjPooled? held, IObjPooled? data)
    {
        if (held != data)
            held?.Recycle();
        held = data;
    }
}
