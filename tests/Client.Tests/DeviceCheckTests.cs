/*
 * Checks the rules by which a device is let in, with made-up devices against one strict set of
 * conditions and against settings whose checks are off.
 */
using Orvex.Core;
using Orvex.Utility;

namespace Client.Tests;

public sealed class DeviceCheckTests
{
    /// <summary>
    /// Phones and desktops get different graphics lists and limits (4 and 8), so a result shows
    /// which set was used.
    /// </summary>
    static readonly GameDeviceData strict = new()
    {
        deviceModelWhitelist = ["Known"],
        mobileGraphicsCheck = true, mobileMemoryCheck = true, mobileGraphicsDeviceWhitelist = ["Adreno"], androidMemoryMinSize = 4,
        standaloneGraphicsCheck = true, standaloneMemoryCheck = true, standaloneGraphicsDeviceWhitelist = ["Radeon"], standaloneMemoryMinSize = 8,
    };

    /// <summary>
    /// Model names are compared with case, and a graphics name has to begin with a listed one, so
    /// "My Adreno" fails. A Radeon with 9 passes on a desktop because 9 &gt; 8; with 6 it doesn't.
    /// </summary>
    [Theory]
    [InlineData("Known", "Mali", 1, false, true)]        // a known model needs nothing else
    [InlineData("known", "Mali", 6, false, false)]
    [InlineData("New", "Adreno 660", 6, false, true)]
    [InlineData("New", "My Adreno", 6, false, false)]
    [InlineData("New", "Adreno 660", 4, false, false)]   // more than the least is asked for
    [InlineData("New", "Radeon", 6, false, false)]
    [InlineData("New", "Radeon", 9, true, true)]         // desktops have their own conditions
    [InlineData("New", "Radeon", 6, true, false)]
    [InlineData("New", "Adreno 660", 9, true, false)]
    public void Only_good_devices_may_play(string model, string graphics, float memory, bool isDesktop, bool expected) =>
        Assert.Equal(expected, DeviceCheckUtils.WhitelistCheck(strict, new(model, graphics, memory, isDesktop)));

    [Fact]
    public void Nothing_is_asked_of_devices_while_the_checks_are_off()
    {
        // Memory of 1 passes despite the limit of 4, because the limit counts only with its check
        // switched on. Missing settings refuse the device instead.
        Assert.True(DeviceCheckUtils.WhitelistCheck(new GameDeviceData { androidMemoryMinSize = 4 }, new("New", "", 1, false)));
        Assert.False(DeviceCheckUtils.WhitelistCheck(null, new("New", "", 1, false)));
        Assert.True(DeviceCheckUtils.HardwareCheck());
    }
}
