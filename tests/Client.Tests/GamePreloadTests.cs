/*
 * Checks that GamePreload gives back just as many objects as it had made, even when the memory
 * setting changes in between. The test is itself the preloader: it notes the count for each
 * address and subtracts what is released.
 */
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class GamePreloadTests(RunningGame game) : IResPreloader
{
    readonly Dictionary<string, int> made = [];

    VeltTask IResPreloader.PreloadObject(ZResAddress address, int count, uint token, Transform? parent)
    {
        made[address.ToString()] = count;
        return VeltTask.Completed;
    }

    /// <summary>
    /// Giving back an address that was not made throws, as it has no entry.
    /// </summary>
    void IResPreloader.ReleasePreloadObject(in ZResAddress address, int count) => made[address.ToString()] -= count;

    [Theory]
    [InlineData(false, 11, 55)]
    [InlineData(true, 9, 15)]
    public void What_was_made_in_advance_is_given_back_whatever_changed_since(bool isShort, int kinds, int objects)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        var preload = new GamePreload(this);
        ResourceManager.IsLowMemory = isShort;
        preload.InitAsync();
        Assert.Equal((kinds, objects), (made.Count, made.Values.Sum()));

        // If the amounts were worked out anew from the setting, 15 would be given back where 55
        // were made.
        ResourceManager.IsLowMemory = !isShort;
        preload.UnInit();
        ResourceManager.IsLowMemory = false;
        Assert.All(made.Values, left => Assert.Equal(0, left));
    }
}
