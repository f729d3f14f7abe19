namespace Orvex.ZUi;

/// <summary>Shows something that is asked for now and then, in the device's time.</summary>
/// <param name="interval">In seconds.</param>
public abstract class ZUiStatus(float interval) : VeltBehaviour
{
    float waited = float.PositiveInfinity;

    protected override void Update()
    {
        waited += Time.UnscaledDeltaTime;
        if (waited < interval)
            return;
        waited = 0;
        Refresh();
    }

    protected abstract void Refresh();
}
