using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Turns while something takes its time.</summary>
public abstract class CorvaneWheelView : CorvaneUIElement
{
    [SerializeField] Image LoadingImage = null!;

    /// <summary>In degrees a second.</summary>
    [SerializeField] protected float rotateSpeed;

    protected override void Update() => LoadingImage.Transform.LocalRotation *= Quaternion.Euler(0, 0, -rotateSpeed * Time.DeltaTime);
}
