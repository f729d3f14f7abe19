/*
 * Reports rebuilt font textures to a FontTextureRebuildTracker, steps the engine and counts how
 * often the static RebuildForFont event fires for that font.
 */
using VeltEngine;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class FontRebuildTests
{
    [Fact]
    public void Texts_of_a_font_are_renewed_once_a_frame()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var font = BuiltIn.Load<Font>("Fonts & Materials/wqy-microhei")!;
        var renewed = 0;
        void Count(Font outdated) => renewed += outdated == font ? 1 : 0;
        FontTextureRebuildTracker.RebuildForFont += Count;
        var tracker = new Scenode("fonts").AddComponent<FontTextureRebuildTracker>();
        // A second tracker does not survive: by the end it counts as destroyed, while the first
        // lives on.
        var second = new Scenode("more").AddComponent<FontTextureRebuildTracker>();

        tracker.OnFontTextureRebuilt(font);
        EngineHost.Step(0.1f);
        Assert.Equal(0, renewed);
        // Four reports in total lead to one renewal, and none has come after the first frame.
        for (var i = 0; i < 3; i++)
            tracker.OnFontTextureRebuilt(font);
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        Assert.Equal(1, renewed);
        Assert.True(tracker);
        Assert.False(second);
        // The event is static and would keep this handler beyond the test.
        FontTextureRebuildTracker.RebuildForFont -= Count;
        EngineHost.Stop();
    }
}
