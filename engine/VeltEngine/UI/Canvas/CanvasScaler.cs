/*
 * Holds the settings from which FactorFor works out a canvas's scale for a given screen size. With
 * ConstantPixelSize the factor is 1 whatever the screen.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Says how many pixels a canvas unit has.</summary>
public sealed class CanvasScaler : UIBehaviour
{
    [SerializeField] ScaleMode mode_;
    [SerializeField] Vector2 referenceResolution_ = new(800, 600);
    [SerializeField] float matchWidthOrHeight_;
    [SerializeField] float referencePixelsPerUnit_ = 100;

    public ScaleMode Mode { get => mode_; set => mode_ = value; }
    public Vector2 ReferenceResolution { get => referenceResolution_; set => referenceResolution_ = value; }
    /// <summary>0 keeps the reference width, 1 the height.</summary>
    public float MatchWidthOrHeight { get => matchWidthOrHeight_; set => matchWidthOrHeight_ = value; }
    public float ReferencePixelsPerUnit { get => referencePixelsPerUnit_; set => referencePixelsPerUnit_ = value; }

    /// <summary>
    /// Blends both ratios as powers, not as a sum: a 1600 by 600 screen against 800 by 600 gives 2
    /// at match 0, 1 at match 1 and about 1.41 at 0.5.
    /// </summary>
    internal float FactorFor(Vector2 screen) => mode_ == ScaleMode.ConstantPixelSize ? 1
        : MathF.Pow(screen.X / referenceResolution_.X, 1 - matchWidthOrHeight_) * MathF.Pow(screen.Y / referenceResolution_.Y, matchWidthOrHeight_);
}
