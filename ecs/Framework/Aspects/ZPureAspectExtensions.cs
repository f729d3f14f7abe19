namespace Orvex.ZGame.Pure;

/// <summary>Views an entity through components; the result is empty when it lacks one of them.</summary>
public static partial class ZPureAspectExtensions
{
    public static ZPureAspect<T>? TryGetAspect<T>(this ZPureEntity entity)
        where T : struct =>
        entity.PureComponents.Has<T>() ? new(entity.PureComponents) : null;

    public static ZPureAspect<T1, T2>? TryGetAspect<T1, T2>(this ZPureEntity entity)
        where T1 : struct where T2 : struct =>
        entity.PureComponents.Has<T1>() && entity.PureComponents.Has<T2>() ? new(entity.PureComponents) : null;

    public static ZPureAspect<T1, T2, T3>? TryGetAspect<T1, T2, T3>(this ZPureEntity entity)
        where T1 : struct where T2 : struct where T3 : struct =>
        entity.PureComponents.Has<T1>() && entity.PureComponents.Has<T2>() && entity.PureComponents.Has<T3>() ? new(entity.PureComponents) : null;

    public static ZPureAspect<T1, T2, T3, T4>? TryGetAspect<T1, T2, T3, T4>(this ZPureEntity entity)
        where T1 : struct where T2 : struct where T3 : struct where T4 : struct =>
        entity.PureComponents.Has<T1>() && entity.PureComponents.Has<T2>() && entity.PureComponents.Has<T3>() && entity.PureComponents.Has<T4>() ? new(entity.PureComponents) : null;
}
