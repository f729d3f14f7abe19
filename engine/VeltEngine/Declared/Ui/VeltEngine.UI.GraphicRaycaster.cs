/*
 * Raycaster for UI graphics, with a layer mask for blocking objects.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public sealed class GraphicRaycaster : Raycaster { public LayerMask BlockingMask { get; set; } }
