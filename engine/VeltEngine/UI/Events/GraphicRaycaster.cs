using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Makes the graphics of its canvas take hits. A canvas without one is looked through.</summary>
public sealed class GraphicRaycaster : Raycaster
{
    [SerializeField] LayerMask blockingMask_ = -1;

    /// <summary>Kept for content; nothing in the world blocks the interface.</summary>
    public LayerMask BlockingMask { get => blockingMask_; set => blockingMask_ = value; }

    internal override Camera? EventCamera => GetComponent<Canvas>()?.Root.EventCamera;
}
