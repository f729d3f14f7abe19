namespace Orvex.ZInput;

/// <summary>One key of an action, as screens show it.</summary>
public sealed class InputActionBindingSingleContext(int bindingIndex, EInputDeviceType deviceType, int elementId, int modifier)
{
    public int BindingIndex = bindingIndex;
    public EInputDeviceType DeviceType = deviceType;
    public int ElementId = elementId;
    public int Modifier = modifier;
}
