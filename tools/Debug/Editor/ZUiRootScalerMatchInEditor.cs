using VeltEngine;
using VeltEngine.UI;

/// <summary>Marks a canvas that editors show in the size of the game's.</summary>
public sealed class ZUiRootScalerMatchInEditor : VeltBehaviour
{
    public CanvasScaler? canvasScaler_;
}
