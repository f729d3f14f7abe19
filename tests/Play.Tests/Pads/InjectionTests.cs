/*
 * Checks that writes from outside reach a pad only while it is on the whitelist and its own
 * AllowExternalWrite is set. The setters answer whether they wrote, and the test takes away one
 * condition at a time.
 */
using Orvex.ZInput;

namespace Play.Tests.Pads;

public sealed class InjectionTests
{
    const EInputDeviceType Pad = EInputDeviceType.CustomDevice;

    [Fact]
    public void Others_move_only_devices_that_were_released_for_it()
    {
        const int id = 4, element = 2;
        var (devices, pad) = (new InputDeviceService(), new CustomPadDevice(id, "pad"));
        devices.AddDevice(pad);
        var injection = new InputWriteInjectionService(devices);
        Assert.False(injection.SetButton(Pad, id, element, true));
        injection.AddToWhitelist(Pad, id);
        Assert.True(injection.SetButton(Pad, id, element, true) && pad.GetButton(element));
        Assert.True(injection.SetAxis(Pad, id, element, 0.5f) && pad.GetAxis(element) == 0.5f);
        pad.AllowExternalWrite = false;
        Assert.False(injection.SetAxis(Pad, id, element, 1));
        pad.AllowExternalWrite = true;
        injection.RemoveFromWhitelist(Pad, id);
        Assert.False(injection.SetButton(Pad, id, element, false));
        // The refused release has changed nothing: the button is still down from the first
        // accepted write.
        Assert.True(pad.GetButton(element));
    }
}
