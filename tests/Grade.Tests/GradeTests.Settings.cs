/*
 * Tries the rows of the picture settings one by one and demands that each changes what is drawn
 * and leaves nothing behind. Check runs a list of them through Shows, which draws before, with and
 * after the new value; Choose sets a value through the script and notes the name. Settings that a
 * single picture can't show are judged by numbers instead, such as distances, limits and the count
 * of smokes. At the end the noted names are held against the rows on the screen. A second test
 * changes window size and grade while a land loads, and compares the pictures afterwards.
 */
using Engine.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.Launch;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using static Client.Tests.Views;
using static Play.Tests.Scripts;

namespace Grade.Tests;

public sealed partial class GradeTests
{
    const int Yaw = 30, Bay = 103, Slightly = 3, Tries = 6, Changes = 10;
    /// <summary>
    /// What a setting must change at the least, even if two pictures of the same view are wholly
    /// alike.
    /// </summary>
    const double LeastShare = 0.002;
    /// <summary>
    /// So short a frame that the world almost stands still while frames are drawn for a comparison.
    /// </summary>
    const float Moment = 0.0005f;

    /// <summary>Each is chosen as on its screen and put back.</summary>
    [Fact]
    public void Each_setting_changes_the_picture()
    {
        var clock = new SteppedClock(new(2027, 1, 1, 0, 15, 0, TimeSpan.Zero));
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.1f };
        var player = world.SignIn("ann");
        var (walker, wrong, chosen) = (new Walker(world), new List<string>(), new HashSet<string>());
        // The size of the window is kept here, since the test changes it twice before it puts it
        // back.
        var (width, height, turns) = (VeltEngine.Screen.Width, VeltEngine.Screen.Height, 0);
        Arrive(101);
        player.Teleport(new(647.5f, 21, 369, 70));
        Look();
        Assert.True(CameraManager.Instance.CurVolume!.Profile!.TryGet<ZMotionBlurVolume>(out var blur));
        blur!.intensity.Override(1);
        // From here on the camera swings while blur is active, since blur needs movement to be
        // seen.
        RenderEvents.BeginCamera += Turn;
        VeltEngine.Screen.SetResolution(320, 180, false);
        Check(("SettingsQuality", "2"), ("SettingsShadows", "1"), ("SettingsPostEffects", "2"), ("SettingsLand", "2"), ("SettingsOutlines", "false"), ("SettingsSmoothEdges", "true"),
            ("SettingsReflections", "true"), ("SettingsMotionBlur", "true"), ("SettingsGlow", "true"));
        // These two are not put back at once: they stay chosen while sharpness is tried.
        Choose("SettingsGlow", "true");
        Choose("SettingsEnlarge", "2");
        Check(("SettingsSharpness", "100"));
        PeopleFollow();
        CrowdFollows();
        EffectsFollow();

        // Only large windows are drawn smaller first.
        Choose("SettingsSize", "2");
        walker.Pass(world.Frame);
        Assert.Equal((1280, 720), (FrameTarget.Texture.Width, FrameTarget.Texture.Height));
        Check(("SettingsEnlarge", "1"), ("SettingsEnlarge", "3"), ("SettingsInnerSize", "9"));
        ResolutionManager.SetResolution(width, height, false);

        // What Choose returns is the old value as text, which can be handed to it again as it is.
        var before = Choose("SettingsFullScreen", "true");
        Assert.True(VeltEngine.Screen.FullScreen);
        Choose("SettingsFullScreen", before);
        before = Choose("SettingsFrames", "4");
        Assert.Equal(90, Application.TargetFrameRate);
        Choose("SettingsFrames", before);

        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(Bay, 0, 0, 0);
        Arrive(Bay);
        player.Teleport(new(226, 32, 345, 0));
        Look();
        Check(("SettingsMist", "true"), ("SettingsSunbeams", "true"));
        // Only what shines is drawn out: the camp's fires at night.
        clock.SkipTo(new(2027, 1, 1, 0, 44, 0, TimeSpan.Zero));
        ZServerTime.Instance.ForceSyncServerTime();
        player.Teleport(new(299.5f, 22.5f, 212.5f, Yaw));
        Look();
        Check(("SettingsFlares", "true"));
        RenderEvents.BeginCamera -= Turn;
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        var names = Eval<string>("local names = {} for _, row in ipairs(require('settings.picture').rows) do if not row.isShown or row.isShown() then table.insert(names, row.name) end end return table.concat(names, ' ')")!;
        // A row that the screen shows and that was not chosen above is an error, so a new setting
        // needs a check here as well.
        wrong.AddRange(names.Split(' ').Except(chosen).Select(name => $"{name} is not tried"));
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        void Arrive(int scene) => world.StepUntil(() => SceneMgr.Instance.SceneId == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning);

        void Look()
        {
            world.IsBlind = true;
            walker.Pass(1);
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            walker.Look(Yaw, 8);
            walker.Settle(1);
        }

        void Check(params ReadOnlySpan<(string Name, string Value)> settings)
        {
            // Almost nothing moves, and edges don't tremble.
            (world.Frame, ZUiRoot.Instance.UICam!.Enabled) = (Moment, false);
            // Stays off for the checks that follow, except while smooth edges themselves are
            // tried.
            Choose("SettingsSmoothEdges", "false");
            foreach (var (name, value) in settings)
            {
                (blur.Active, turns) = (name == "SettingsMotionBlur", 0);
                // The sun moves on now and then, and somebody may stand before the only lamp.
                var tries = Tries;
                // Shows runs up to 6 times with 5 waits between. Success ends the loop before the
                // count falls, so a success at the sixth try leaves 1, and 0 means that all six
                // have failed.
                while (!Shows(name, value) && --tries > 0)
                    Wait();
                if (tries == 0)
                    wrong.Add($"{name} changes nothing, or leaves something behind");
            }
            (world.Frame, ZUiRoot.Instance.UICam.Enabled, blur.Active) = (0.1f, true, false);
        }

        void Wait()
        {
            // Time runs at its usual pace for 2 seconds, or 20 frames, and then nearly stops again
            // for the next comparison.
            world.Frame = 0.1f;
            walker.Pass(2);
            world.Frame = Moment;
        }

        // True if the value changes the picture and the old value brings it back. A setting that
        // changes nothing skips the second loop and gives false.
        bool Shows(string name, string value)
        {
            var plain = Draw();
            // Two pictures with the same settings give the noise of the view. Twice that and a
            // little more must be exceeded: a noise of 0.003 makes it 0.008.
            var seen = 2 * StoredPicture.Difference(plain, Draw(), Slightly) + LeastShare;
            var usual = Choose(name, value);
            var share = 0.0;
            // Some settings need time to take hold, so up to six pictures are taken until one
            // differs enough.
            for (var tries = Tries; tries > 0 && share <= seen; tries--)
                share = StoredPicture.Difference(plain, Draw(), Slightly);
            // Put back before the second loop, whose pictures must come near the first one again:
            // after a change of 0.1, less than 0.05 will do.
            Choose(name, usual);
            // Another grade has brought it back.
            if (name == "SettingsQuality")
                Choose("SettingsSmoothEdges", "false");
            // Grass moves a little meanwhile.
            for (var tries = Tries; tries > 0 && share > seen; tries--)
                if (StoredPicture.Difference(plain, Draw(), Slightly) < Math.Max(seen, share / 2))
                    return true;
            return false;
        }

        Texture2D Draw()
        {
            // Eight frames, whatever their length is at the moment.
            walker.Settle(8 * world.Frame);
            return StoredPicture.Read(FrameTarget.Texture);
        }

        string Choose(string name, string value)
        {
            chosen.Add(name);
            // The value goes into the script without quotes and so arrives as a number or a
            // boolean, while the name is quoted. The old value is read before the new one is set.
            // The quality row counts from 1 and the grades from 0: the value 2 waits for the grade
            // numbered 1.
            var before = Eval<string>($"for _, row in ipairs(require('settings.picture').rows) do if row.name == '{name}' then local before = tostring(row.get()) row.set({value}) return before end end")!;
            // Another one comes after the player was told to wait.
            if (name == "SettingsQuality")
                world.StepUntil(() => QualityGradeSetting.QualityGrade == (EQualityGrade)(int.Parse(value) - 1));
            return before;
        }

        // To and fro with each frame.
        void Turn(RenderContext context, Camera camera)
        {
            // The angle goes 30, 33, 30, 33 from frame to frame; the pitch of 8 is that of Look.
            if (blur.Active && ReferenceEquals(camera, Camera.Main))
                camera.Transform.Rotation = Quaternion.Euler(8, Yaw + turns++ % 2 * 3, 0);
        }

        // How far away people still show.
        void PeopleFollow()
        {
            var near = ZModelLodManager.Instance.ModelCullDistance;
            var usual = Choose("SettingsPeople", "4");
            Assert.True(ZModelLodManager.Instance.ModelCullDistance > near);
            Choose("SettingsPeople", usual);
        }

        void CrowdFollows()
        {
            var usual = Choose("SettingsCrowd", "1");
            var few = ZModelLodManager.Instance.CharLimit;
            Choose("SettingsCrowd", "2");
            Assert.True(ZModelLodManager.Instance.CharLimit > few);
            Choose("SettingsCrowd", usual);
        }

        // Of a crowd of them the better grade shows more.
        void EffectsFollow()
        {
            // Counted at the grade in force, before the better one is chosen.
            var few = MostSmokes();
            var usual = Choose("SettingsSkillEffects", "4");
            var many = MostSmokes();
            Choose("SettingsSkillEffects", usual);
            // None at all would also be fewer, but would only show that no smoke had appeared.
            if (few == 0 || many <= few)
                wrong.Add($"SettingsSkillEffects shows {many} instead of {few}");
        }

        // Starts 30 smokes at one spot and returns the most that had an object at the same time
        // within 20 frames. Those held back by the grade have none.
        int MostSmokes()
        {
            var (smokes, most) = (new List<long>(), 0);
            for (var i = 0; i < 30; i++)
            {
                var context = EffectContext.Rent("effect/smoke", EEffectType.Normal, EShowInfoType.EAttack);
                (context.Position, context.DestroyTime) = (Walker.Place + Vector3.Up, -1);
                smokes.Add(ZEffectManager.Instance.AddEffect(context));
            }
            for (var frame = 0; frame < 20; frame++)
            {
                walker.Pass(world.Frame);
                most = Math.Max(most, smokes.Count(smoke => ZEffectManager.Instance.GetEffect(smoke)?.GetGo() != null));
            }
            // Removed so that the next count doesn't begin with the smokes of this one.
            smokes.ForEach(smoke => ZEffectManager.Instance.RemoveEffect(smoke));
            return most;
        }
    }

    /// <summary>Neither a window drawn together to a pixel nor another grade, whenever they come, leaves a black or broken picture.</summary>
    [Fact]
    public void While_a_land_loads_everything_may_change()
    {
        using var world = new LocalWorld(new() { Clock = new SteppedClock(new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero)) }) { Frame = 0.1f };
        var player = world.SignIn("ann");
        var (walker, frame) = (new Walker(world), 0);
        var (width, height) = (VeltEngine.Screen.Width, VeltEngine.Screen.Height);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Set before the switch is asked for, so that the changes fall into the loading from its
        // first frame.
        world.OnFrame = () =>
        {
            // Two frames as a dot and two at full size, in turn. The grade changes at every fifth
            // frame, from 0 to 45, and goes round all four: ten changes that meet the window in
            // either state.
            var isDot = frame % 4 < 2;
            VeltEngine.Screen.SetResolution(isDot ? 1 : width, isDot ? 1 : height, false);
            // Each begins the loading of some things anew.
            if (frame % 5 == 0 && frame / 5 < Changes)
                QualityGradeSetting.QualityGrade = (EQualityGrade)(frame / 5 % 4);
            frame++;
        };
        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(Pass, 0, 0, 0);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Taken away before the size is put back, or the next frame could shrink the window again.
        world.OnFrame = null;
        VeltEngine.Screen.SetResolution(width, height, false);
        // The two ends of the scale are compared, each with a stored picture of its own.
        foreach (var grade in (ReadOnlySpan<EQualityGrade>)[EQualityGrade.EVeryHigh, EQualityGrade.ELow])
        {
            QualityGradeSetting.QualityGrade = grade;
            world.IsBlind = true;
            walker.Aim(60, 8);
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            // The interface is left out, so that the picture holds just the land; its camera is on
            // again before the comparison can fail.
            ZUiRoot.Instance.UICam!.Enabled = false;
            walker.Settle(1);
            ZUiRoot.Instance.UICam.Enabled = true;
            StoredPicture.CheckRoughly($"pass_{grade}", StoredPicture.Read(FrameTarget.Texture), tolerance: 70);
        }
    }
}
