namespace COM.Corvane.PC;

/// <summary>Lies over everything while a request runs.</summary>
public sealed class CorvaneLoadingView : CorvaneWheelView
{
    public CorvaneLoadingView() => rotateSpeed = 50;
}
