/*
 * Passes animation requests on to an entity's model and, by flags, to other models that belong to
 * the same host. The entity overloads find the model and call the model overloads, which hand a
 * setter to Share to run on the models chosen. Each model needs a request object of its own,
 * because its setter recycles the held request when another replaces it, and a shared one would be
 * recycled while another model still held it.
 */
namespace Orvex.ZGame;

// Requests to an entity's animation, and to that of the models that go with it.
public static partial class EntityAttrExtensions
{
    public static AnimBaseData? GetHighestAnimBase(this ZEntity entity) => entity.Model?.GetHighestAnimBase();

    public static bool IsPlayingHighLevelAnim(this ZEntity entity) => entity.Model?.IsPlayingHighLevelAnim() == true;

    public static void SetAttrAnimBase(this ZEntity entity, AnimBaseData? data, EAttrSyncType flags = EAttrSyncType.ESelf) =>
        entity.SetAttrAnimBaseWithLevel(data, EAnimBaseLevel.ENormal, flags);

    public static void SetAttrAnimBase(this ZModel model, AnimBaseData? data, EAttrSyncType flags) =>
        model.SetAttrAnimBaseWithLevel(data, EAnimBaseLevel.ENormal, flags);

    public static void SetAttrAnimBaseWithLevel(this ZEntity entity, AnimBaseData? data, EAnimBaseLevel level, EAttrSyncType flags = EAttrSyncType.ESelf)
    {
        // Without a model nobody takes over the request, so it is recycled here.
        if (entity.Model is { } model)
            model.SetAttrAnimBaseWithLevel(data, level, flags);
        else
            data?.Recycle();
    }

    /// <summary>
    /// The lambda binds to the overload without flags, which stores the request on one model;
    /// static forbids captures, so level travels as an argument.
    /// </summary>
    public static void SetAttrAnimBaseWithLevel(this ZModel model, AnimBaseData? data, EAnimBaseLevel level, EAttrSyncType flags) =>
        Share(model, data, flags, level, static (target, request, level) => target.SetAttrAnimBaseWithLevel(request, level));

    public static void SetAttrAnimUpper(this ZEntity entity, AnimUpperData? data, EAttrSyncType flags = EAttrSyncType.ESelf)
    {
        if (entity.Model is { } model)
            model.SetAttrAnimUpper(data, flags);
        else
            data?.Recycle();
    }

    public static void SetAttrAnimUpper(this ZModel model, AnimUpperData? data, EAttrSyncType flags) =>
        Share(model, data, flags, 0, static (target, request, _) => target.SetAttrAnimUpper(request));

    public static void SetAttrAnimAdditive(this ZEntity entity, AnimAdditiveData? data, EAttrSyncType flags = EAttrSyncType.ESelf)
    {
        if (entity.Model is { } model)
            model.SetAttrAnimAdditive(data, flags);
        else
            data?.Recycle();
    }

    public static void SetAttrAnimAdditive(this ZModel model, AnimAdditiveData? data, EAttrSyncType flags) =>
        Share(model, data, flags, 0, static (target, request, _) => target.SetAttrAnimAdditive(request));

    /// <summary>The first model takes the request itself, the others copies of their own.</summary>
    static void Share<T, TArgument>(ZModel model, T? data, EAttrSyncType flags, TArgument argument, Action<ZModel, T?, TArgument> set) where T : PooledValue<T>, new()
    {
        var isGiven = (flags & EAttrSyncType.ESelf) != 0;
        if (isGiven)
            set(model, data, argument);
        // Only flags of exactly ESelf stop here by themselves; ESelf together with ERideModel goes
        // on if there is a host.
        if (flags == EAttrSyncType.ESelf || model.Host is not { } host)
            return;
        // A mount that is still vanishing plays on.
        foreach (var companion in (ReadOnlySpan<EAttrSyncType>)[EAttrSyncType.ERideModel, EAttrSyncType.EResonanceModel, EAttrSyncType.EPlantModel])
            if (flags.HasFlag(companion) && ZEntityHelper.GetSingleModelByBelongType(host, (EModelBelongFlags)companion) is { } other)
            {
                set(other, isGiven ? data?.Clone() : data, argument);
                // With ERideModel and EPlantModel but not ESelf, and both models present, the ride
                // model takes the original and the plant model a clone. Null data stays null and
                // ends the layer on each.
                isGiven = true;
            }
    }
}
