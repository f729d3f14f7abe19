/*
 * Finds the bindings, components and child objects that the rest of the controller works with.
 * Bindings are looked up in the cutscene's lists, by name or by the asset they belong to, and most
 * of the latter go through Find. The lookups with an out value return false together with null, so
 * callers need only test the result. BindShot and NameOf ask here for cameras and clips, and
 * PrepareActors and BindPlayer search for children.
 */
using System.Diagnostics.CodeAnalysis;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

// What the cutscene says of its actors, clips and cameras. The first that fits counts.
partial class TimelineController
{
    public bool TryGetActorBindingItemByName(string? name, [NotNullWhen(true)] out ExtraBindingActor? binding) =>
        (binding = name == null ? null : ActorBindingList.Find(item => item.EditorData.Name == name)) != null;

    public bool TryGetEffectBindingItemByClip(ControlTrackClip? asset, [NotNullWhen(true)] out ExtraBindingEffect? binding) => Find(EffectBindingList, asset, item => item.BindingKey, out binding);

    public bool TryGetCameraBindingItemByClip(CamrigShot? asset, [NotNullWhen(true)] out ExtraBindingCamera? binding) => Find(CameraBindingList, asset, item => item.BindingKey, out binding);

    public bool TryGetAnimClipBindingItemByClip(AnimationTrackClip? asset, [NotNullWhen(true)] out ExtraBindingAnimClip? binding) => Find(AnimClipBindingList, asset, item => item.BindingKey, out binding);

    public bool TryGetTargetGroupBindingItemByTargetGroup(CamrigTargetGroup? targetGroup, [NotNullWhen(true)] out ExtraBindingTargetGroup? binding) =>
        Find(TargetGroupBindingList, targetGroup, item => item.TargetGroup, out binding);

    /// <summary>
    /// Bindings whose camera is missing or destroyed are passed over, because reading a name from
    /// them would fail.
    /// </summary>
    public bool TryGetCameraBindingItemByName(string? name, [NotNullWhen(true)] out ExtraBindingCamera? binding) =>
        (binding = CameraBindingList.Find(item => item.CamrigCamera is { } camera && camera && camera.Scenode.Name == name)) != null;

    /// <summary>One of the active components of the cutscene, by the name of its object.</summary>
    public bool TryGetComponentByName<T>(string? name, [NotNullWhen(true)] out T? component) where T : Component
    {
        var all = new List<T>();
        // The list is filled anew on each call, so this is no lookup for every frame.
        Scenode.GetComponentsInChildren(false, all);
        return (component = all.Find(one => one.Scenode.Name == name)) != null;
    }

    /// <summary>The children of a child come before its neighbours.</summary>
    public static Transform? FindChildRecursively(Transform? root, string? name)
    {
        // The root itself is not compared. With children A and X, where A has an X of its own, the
        // one under A is found. A null root makes the comparison false and ends the loop at once.
        for (var i = 0; !string.IsNullOrEmpty(name) && i < root?.ChildCount; i++)
            if (root.GetChild(i) is var child && (child.Scenode.Name == name ? child : FindChildRecursively(child, name)) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// A null or destroyed key finds nothing. Without that check null would match the first item
    /// whose own key is null.
    /// </summary>
    static bool Find<TItem, TKey>(List<TItem> list, TKey? key, Func<TItem, TKey?> keyOf, [NotNullWhen(true)] out TItem? found) where TItem : class where TKey : VeltObject =>
        (found = key is not null && key ? list.Find(item => keyOf(item) == key) : null) != null;
}
