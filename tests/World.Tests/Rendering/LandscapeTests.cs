using Engine.Tests;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class LandscapeTests
{
    [Fact]
    public void A_day_passes_over_the_village() => GpuThread.Run(() =>
    {
        using var village = new Village();
        Assert.Multiple([.. new[] { 6.5f, 12.5f, 19, 0 }.Select(hour => (Action)(() =>
        {
            village.ShowAt(hour);
            StoredPicture.Check($"village_{(int)hour}", FrameTarget.Texture);
        }))]);
        Village.Light(deferred: true);
        village.ShowAt(12.5f);
        StoredPicture.Check("village_12", FrameTarget.Texture);
        Village.Light(deferred: false);
        Village.Draw(withAll: true);
        village.ShowAt(0);
        StoredPicture.Check("best_village", FrameTarget.Texture);
        village.LookAtLake();
        village.ShowAt(12.5f);
        StoredPicture.Check("best_lake", FrameTarget.Texture);
        Village.Draw(withAll: false);
        village.ShowAt(12.5f);
        StoredPicture.Check("lake", FrameTarget.Texture);
        village.Rain();
        village.ShowAt(12.5f);
        StoredPicture.Check("lake_rain", FrameTarget.Texture);
        Assert.Empty(village.Log);
    });
}
