using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Lies over everything while a request runs.</summary>
public sealed class CorvaneLoadingView : CorvaneUIElement
{
    [SerializeField] Image LoadingImage = null!;
    [SerializeField] float rotateSpeed = 50;

    protected override void Update() => LoadingImage.Transform.LocalRotation *= Quaternion.Euler(0, 0, -rotateSpeed * Time.DeltaTime);
}
