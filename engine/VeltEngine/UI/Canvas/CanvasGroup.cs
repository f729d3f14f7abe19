/*
 * Holds alpha and input switches that act on everything below the object. Each effective change
 * touches the canvas tree and tells the UI below. Over combines the groups from an object upwards,
 * while CanvasBatches applies the same rules downwards, so both must agree.
 */
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace VeltEngine;

/// <summary>Fades everything below it and takes it out of the player's reach.</summary>
[NeedsRect]
public sealed class CanvasGroup : Behaviour
{
    [SerializeField] float alpha_ = 1;
    [SerializeField] bool interactable_ = true;
    [SerializeField] bool blocksRaycasts_ = true;
    [SerializeField] bool ignoreParentGroups_;

    public float Alpha { get => alpha_; set => Change(ref alpha_, Mathf.Clamp01(value)); }
    public bool Interactable { get => interactable_; set => Change(ref interactable_, value); }
    public bool BlocksRaycasts { get => blocksRaycasts_; set => Change(ref blocksRaycasts_, value); }
    public bool IgnoreParentGroups { get => ignoreParentGroups_; set => Change(ref ignoreParentGroups_, value); }

    void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        // A group that doesn't run has no effect, so its values are only stored until OnRun
        // reports them.
        if (IsRunning)
            Changed();
    }

    void Changed()
    {
        // Alpha is worked into the vertex colours, so the pictures must be built again.
        CanvasTree.TouchAll(Transform);
        UIBehaviour.TellBelow(Scenode, UIEvent.CanvasGroup);
    }

    private protected override void OnRun() => Changed();
    private protected override void OnStop() => Changed();

    /// <summary>What all groups above an object make of it together.</summary>
    internal static (float Alpha, bool Interactable, bool BlocksRaycasts) Over(Transform? at)
    {
        // The result where no group applies.
        var (alpha, interactable, blocks) = (1f, true, true);
        for (; at is not null; at = at.Parent)
        {
            if (at.Scenode.GetComponent<CanvasGroup>() is not { IsRunning: true } group)
                continue;
            alpha *= group.alpha_;
            interactable &= group.interactable_;
            blocks &= group.blocksRaycasts_;
            // The ignoring group itself still counts; only those above it are left out.
            if (group.ignoreParentGroups_)
                break;
        }
        return (alpha, interactable, blocks);
    }
}
