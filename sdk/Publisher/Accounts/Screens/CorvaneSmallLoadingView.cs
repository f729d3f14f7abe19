namespace COM.Corvane.PC;

/// <summary>For waits that keep nobody from going on.</summary>
public sealed class CorvaneSmallLoadingView : CorvaneWheelView
{
    public CorvaneSmallLoadingView() => rotateSpeed = 250;
}
