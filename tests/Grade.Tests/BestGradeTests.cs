using Engine.Tests;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using Play.Tests.Homes;
using VeltEngine;
using Weftwright.Logic;
using static Client.Tests.Views;

namespace Grade.Tests;

/// <summary>Light and weather on the best grade, where both are easily too much.</summary>
public sealed class BestGradeTests : PictureTests, IDisposable
{
    const int Village = 101, Bay = 103, Table = 505, Lamp = 511, Thanks = 102;

    /// <summary>Notches from the usual distance of the camera to the smallest, and back again for the tests after it.</summary>
    const float Nearer = 16 / 3f;

    static readonly DateTimeOffset night = new(2027, 1, 1, 0, 44, 0, TimeSpan.Zero), rainy = new(2027, 1, 2, 0, 29, 0, TimeSpan.Zero);

    /// <summary>Also when a picture differs: other tests look at screens.</summary>
    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        ZUiRoot.Instance.UICam!.Enabled = true;
    }

    [Fact]
    public void Faces_rooms_and_rain_keep_their_colours()
    {
        var clock = new SteppedClock(night);
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.05f, IsBlind = true };
        var estate = new Estate(world, "nora", Estate.Rooms);
        var (player, walker) = (estate.Owner, new Walker(world));
        QualityGradeSetting.QualityGrade = EQualityGrade.EVeryHigh;
        ZUiRoot.Instance.UICam!.Enabled = false;

        estate.House.Add(Table, 99, 10, 101.4f);
        estate.House.Add(Lamp, 99.2f, 10.75f, 101.5f);
        Show("lamp", new(340, 152, 100, 68), 330, 10);

        Go(Village, 502);
        player.Teleport(new(342.6f, 53, 437, 270));
        Input.Push(new(InputKind.Wheel, 0, 0, 0, Nearer));
        Show("face_at_the_fire", new(300, 156, 48, 60), 70, 4);

        EPFlowFromLuaBridge.StartFlow(Thanks);
        world.StepUntil(() => Exists("talk"));
        Show("behind_speakers", new(0, 0, 160, 360));
        EPFlowManager.Instance.StopAllFlows();
        walker.Pass(1);

        Go(Bay, 801);
        Input.Push(new(InputKind.Wheel, 0, 0, 0, -Nearer));
        clock.SkipTo(rainy);
        ZServerTime.Instance.ForceSyncServerTime();
        Show("puddles", new(400, 0, 240, 160), 230, 12);

        void Go(int scene, int transfer)
        {
            player.Order(scene, transfer);
            world.StepUntil(() => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        }

        // Only the part of the picture in which it would be seen: a face counts little among all the rest.
        void Show(string name, Rect part, float? yaw = null, float pitch = 0)
        {
            walker.Pass(3);
            if (yaw is { } way)
                walker.Aim(way, pitch);
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            walker.Settle(1, drawn: 8);
            StoredPicture.CheckRoughly($"best_{name}", StoredPicture.Read(FrameTarget.Texture, part), tolerance: 30);
            world.IsBlind = true;
        }
    }
}
