namespace VeltEngine.EventSystems;

/// <summary>Finds what lies under a screen point.</summary>
public abstract class Raycaster : UIBehaviour
{
    /// <summary>The camera that the found things are seen through; none on overlay canvases.</summary>
    internal virtual Camera? EventCamera => null;
}
