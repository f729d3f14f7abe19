namespace VeltEngine.UI;

/// <summary>A graphic that the rectangle masks above it cut off.</summary>
public abstract class MaskableGraphic : Graphic
{
    [SerializeField] bool maskable_ = true;

    public bool Maskable
    {
        get => maskable_;
        set
        {
            if (maskable_ == value)
                return;
            maskable_ = value;
            CanvasTree.Touch(Transform);
        }
    }
}
