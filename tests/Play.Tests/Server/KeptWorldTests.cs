/*
 * Starts the server anew on the same folder and checks what has lasted. Some tests run a
 * LocalWorld within the game and compare the player before and after; others start the server as a
 * process of its own with StartServer, kill it and watch it through a SecondClient, whose own data
 * has a folder too. Two more look at time: how the hour of the world goes on between starts, and
 * what happens when the clock is set while the server runs.
 */
extern alias server;

using System.Diagnostics;
using System.Text.Json;
using Orvex;
using Orvex.Utility;
using Orvex.ZInput;
using Play.Tests.Company;
using server::VexorServer;
using server::VexorServer.Keeping;
using server::VexorServer.World;
using VeltEngine;
using Peer = server::Zproto;
using World = server::VexorServer.World;

namespace Play.Tests.Server;

/// <summary>What players find after a new start, theirs and the server's.</summary>
[Collection(nameof(RunningGame))]
public sealed class KeptWorldTests
{
    const int Wish = 101, Camp = 2, Lantern = 1, CallFox = 5, Ruby = 1034, Pass = 102;
    const uint Quest = 1, Lanterns = 1002;

    [Theory]
    [InlineData(2027)]
    [InlineData(2015)]   // an empty battery sets the clock back
    public void A_new_world_begins_in_the_morning_and_goes_on_from_there(int year)
    {
        const float morning = 7;
        const int minutesOfAnHour = 2;
        var (folder, evening) = (TestFolder.Make(), new DateTimeOffset(year, 1, 1, 0, 40, 0, TimeSpan.Zero));
        // The second start is 3 hours of the world later, which is 6 minutes by the clock. The
        // first must show an hour from 7 to 8, the second one from 10 to 11.
        foreach (var hours in (ReadOnlySpan<int>)[0, 3])
        {
            using var world = new LocalWorld(new() { Kept = new(folder), FirstHour = morning, Clock = new SteppedClock(evening.AddMinutes(hours * minutesOfAnHour)) });
            var player = world.SignIn("ann");
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            // The game's clock is shared by all tests and may still show the hour of an earlier
            // world.
            ZServerTime.Instance.ForceSyncServerTime();
            world.Until(() => ZServerTime.Instance.GetWeatherCurTime() is var hour && hour >= morning + hours && hour < morning + hours + 1);
        }
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(24)]
    public void The_world_goes_on_evenly_when_the_clock_is_set(int hours)
    {
        const int village = 101, wait = 100;
        var clock = new SetClock();
        using var server = new LocalServer(new() { Clock = clock });
        var (scene, isDue) = (server.SceneOf(village)!, false);
        var begin = scene.Now;
        // After takes seconds while Now counts milliseconds, hence the division.
        scene.After(wait / 1000f, () => isDue = true);
        // Set only after the call is waiting. If the scene went by the time of day, an hour back
        // would put the call off by an hour, and a day ahead would make Now leap by 86,400,000.
        clock.Set = TimeSpan.FromHours(hours);
        Wait.Until(() => isDue, server.Step);
        Assert.InRange(scene.Now - begin, wait, Wait.LongestSeconds * 1000);
    }

    [Fact]
    public void A_player_goes_on_where_he_was()
    {
        var folder = TestFolder.Make();
        string left;
        using (var world = new LocalWorld(new() { Kept = new(folder) }))
        {
            var player = Enter(world);
            player.Teleport(new(394, 48.2f, 443, 0));
            player.EndTalk(Wish);
            player.OnZone(Camp, true);
            player.Collect(2, Lantern);
            player.Give(Ruby, 3);
            player.Gain(700);
            // The key below is of use only once the client has finished loading and its player
            // stands free.
            world.Until(() => Walker.State == Zproto.EActorState.ActorStateDefault && player.IsInScene);
            PlayerInputController.Instance.Attack(CallFox, true);
            PlayerInputController.Instance.Attack(CallFox, false);
            world.Until(() => Traces.Of(player.Uuid).Contains("pets 1"));
            player.Order(Pass, 2);
            world.Until(() => player.Scene.Id == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            new Walker(world).Pass(1);
            // Taken last, just before the world is disposed, so that it holds all that must be
            // there after the new start.
            left = Describe(player);
        }
        using (var world = new LocalWorld(new() { Kept = new(folder) }))
        {
            var player = Enter(world);
            Assert.Equal(left, Describe(player));
            // Compares the place that the client shows with the server's, as the description
            // covers only the server's side.
            Assert.InRange(new Vector2(player.Place.X - Walker.Place.X, player.Place.Z - Walker.Place.Z).Length, 0, 0.5f);
            world.Until(() => Scripts.ShownStep == Lanterns && Traces.Of(player.Uuid).Contains("pets 1"));
            // Four in all: the three given above and one more.
            Assert.Equal(3, player.Data.ItemPackage.Packages[1].Items[Ruby].Count - 1);
            // Each lantern counts once.
            player.Collect(2, Lantern);
            // The lantern was collected before the new start. If that were forgotten, it would
            // count for the quest a second time and the description would differ.
            Assert.Equal(left, Describe(player));
        }

        static Player Enter(LocalWorld world)
        {
            var player = world.SignIn("nina");
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            return player;
        }

        // The place is rounded to a tenth, so that a tiny shift between leaving and coming back
        // doesn't matter.
        static string Describe(Player player) => string.Join('\n', player.Data.ItemPackage, player.Data.QuestList, player.Data.RoleLevel, player.Scene.Id, $"{player.Place.X:F1} {player.Place.Z:F1}");
    }

    /// <summary>The tasks of the step stood the other way round when he left.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void What_is_done_of_a_step_stays_done_when_its_tasks_change_places(int talks, int fish)
    {
        const uint evening = 2, supper = 2002;
        const int talk = (int)Peer.ETargetType.TargetNpcFlow, catchOne = (int)Peer.ETargetType.TargetGetItem;
        using var world = new LocalWorld();
        var player = world.SignIn("nina");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Kept with the talk as task 0 and the fish as task 1, the other way round than the table
        // of the step has them.
        player.Data.QuestList.QuestMap[evening] = new() { Id = evening, StepId = supper, TargetNum = { [0] = talks, [1] = fish }, TargetMaxNum = { [0] = 1, [1] = 1 }, TargetType = { [0] = talk, [1] = catchOne } };
        // Keep gives what would be written, and the new player is made from it as after a new
        // start.
        var back = new Player("next", "next", 77, player.Scene, player.Keep()).Data.QuestList.QuestMap[evening];
        // The counts must follow the kind of task, not its number. With one talk and no fish, task
        // 0 is now the fish with 0 and task 1 the talk with 1.
        Assert.Equal([(catchOne, fish), (talk, talks)], back.TargetType.OrderBy(task => task.Key).Select(task => (task.Value, back.TargetNum[task.Key])));
    }

    /// <summary>Its power is cut again and again while it writes, and clients come back by themselves.</summary>
    [Fact]
    public void A_killed_server_has_lost_seconds_at_most()
    {
        // Experience serves as a clock: the server gives 10 each second, so a loss of experience
        // can be read as lost time. At most 5 seconds, or 50, may be missing.
        const int aSecond = 10, seconds = 5;
        var (folder, data) = (TestFolder.Make(), TestFolder.Make());
        // Port 0 lets the system choose. The later starts take the ports found here, or the client
        // couldn't find the server again.
        var (process, gateway, others) = Start("--gateway 0 --world 0 --publisher 0");
        var before = 0;
        using (var client = new SecondClient(gateway, "nina", data: data))
        {
            for (var round = 0; round < 3; round++)
            {
                // Four seconds' worth more than before the last cut, which also proves that the
                // client has come back and is gaining again.
                var goal = before + (seconds - 1) * aSecond;
                Wait.Until(() => Experience(client) >= goal);
                // At another moment each time.
                Thread.Sleep(round * 530);
                // Read right before the power is cut. If it is 100, the files must hold at least
                // 50.
                before = Experience(client);
                // Kill leaves the server no chance to save on its way out, so only what it wrote
                // while running can be found.
                process.Kill();
                process.WaitForExit();
                // With what it has still told.
                Assert.InRange(Kept(), before - seconds * aSecond, Math.Max(before, Experience(client)) + 2 * aSecond);
                (process, _, _) = Start($"--gateway {gateway} {others}");
            }
            // A setting of the client, saved on its side. The second client below is given the
            // same data folder and must find it.
            client.Step("=require('settings.store').Set(1005, 150) require('settings.store').Save() return ''");
        }
        // The player comes again, too.
        using (var client = new SecondClient(gateway, "nina", data: data))
        {
            Wait.Until(() => Experience(client) >= before - seconds * aSecond);
            Assert.Equal("150", client.Step("=return tostring(math.tointeger(require('settings.store').Get(1005)))"));
        }
        process.Kill();

        (Process, int, string) Start(string ports) => StartServer($"{ports} --experience {aSecond} --keep {folder}");

        static int Experience(SecondClient client)
        {
            // In real time, as the server.
            Thread.Sleep(10);
            // Gives level and experience as two words, or nothing while the character isn't
            // loaded. Nothing doesn't fit the pattern of two words and counts as 0, so waiting
            // goes on.
            return client.Step("=local data = Z.ContainerMgr.CharSerialize local now = data and data.roleLevel return now and now.level .. ' ' .. now.curLevelExp or ''").Split(' ') is [var level, var more] ? Sum(int.Parse(level), int.Parse(more)) : 0;
        }

        int Kept()
        {
            // Reads the file as the server left it, without starting one. The key is the name, a
            // line break and the name again.
            var kept = JsonSerializer.Deserialize<KeptCharacter>(new KeptFiles(folder).Read("characters", "nina\nnina"))!;
            var now = Peer.CharSerialize.Parser.ParseFrom(kept.Data).RoleLevel;
            return Sum(now.Level, (int)now.CurLevelExp);
        }

        // Experience begins anew at each level, so the levels already passed are added: level 3
        // with 20 is what levels 1 and 2 asked for, plus 20. Without this, rising a level would
        // look like a loss.
        static int Sum(int level, int more) => World.SceneTables.Levels().Take(level - 1).Sum(one => one.Experience) + more;
    }

    [Fact]
    public void A_photo_lies_in_the_album_after_both_have_started_anew()
    {
        var (folder, data) = (TestFolder.Make(), TestFolder.Make());
        // Only the first visit takes a photo. The later ones start another server and client on
        // the same two folders and must read the same date and size in the album.
        var taken = Visit(true);
        Assert.Matches(@"^\d+/\d+/\d{4} .+ 640 x 360$", taken);
        Assert.Equal(taken, Visit(false));
        // A slip in an editor.
        File.AppendAllText(Path.Combine(data, "preferences.json"), "}");
        Assert.Equal(taken, Visit(false));

        string Visit(bool isFirst)
        {
            var (server, gateway, _) = StartServer($"--gateway 0 --world 0 --publisher 0 --keep {folder}");
            try
            {
                using var client = new SecondClient(gateway, "vera", data: data, isDrawn: true);
                Until("Orvex.ZGame.ZEntityMgr.Instance.PlayerEnt and not Z.UIMgr.open.loading");
                client.Step("=Z.UIMgr:Open('character') return ''");
                Until("Z.UIMgr:HearsKey('photo')");
                // The first press opens the camera from the character screen; on the first visit a
                // second one takes the photo.
                Press(KeyCode.P);
                Until("Z.UIMgr.open.photo and Z.UIMgr.open.photo.isReady");
                if (isFirst)
                    Press(KeyCode.P);
                // On the first visit this waits for the new photo. Later it proves that the old
                // one is there and that no other has been added.
                Until("#require('play.album').Photos() == 1");
                client.Step("=Z.UIMgr:Open('album') return ''");
                Until("Z.UIMgr.open.album and Z.UIMgr.open.album.isReady and Z.UIMgr.open.album.ui.rimg_open.Enabled");
                return client.Step("=local ui = Z.UIMgr.open.album.ui return ui.lab_date.text .. string.format(' %.0f x %.0f', ui.rimg_open.width, ui.rimg_open.height)");

                // The condition is Lua. It is also handed to Wait.Until as the text to tell if it
                // never comes true.
                void Until(string condition) => Wait.Until(() => client.Step($"=return ({condition}) and 'yes' or ''") == "yes", null, condition);

                void Press(KeyCode key)
                {
                    client.Step($"{SecondClient.Keys}{key}");
                    // The key is let go in a step of its own, so that the next press of it is a
                    // new one.
                    client.Step(SecondClient.Rest);
                }
            }
            finally
            {
                // The server is a separate process and would go on running after a failed check.
                server.Kill();
                server.WaitForExit();
            }
        }
    }

    /// <returns>It, the port of its gateway, and the others as options for one that takes its place.</returns>
    static (Process, int, string) StartServer(string options)
    {
        var program = typeof(server::VexorServer.LocalServer).Assembly.Location;
        var started = Process.Start(new ProcessStartInfo("dotnet", $"\"{program}\" {options}") { RedirectStandardOutput = true })!;
        // Waits for the first line of the server, which names its ports. Before that, nobody could
        // connect.
        var ready = started.StandardOutput.ReadLine()!;
        // Splits at colons and commas and keeps the words that are numbers, so "a: 5001, b: 5002"
        // gives 5001 and 5002. The gateway has to come first and the world second.
        var numbers = ready.Split([':', ','], StringSplitOptions.TrimEntries).Where(word => int.TryParse(word, out _)).Select(int.Parse).ToArray();
        return (started, numbers[0], $"--world {numbers[1]} --publisher 0");
    }

    /// <summary>
    /// Moves only the time of day. The timestamps of TimeProvider, by which elapsed time is
    /// measured, go on as before, just as when somebody sets the clock of a real machine.
    /// </summary>
    sealed class SetClock : TimeProvider
    {
        public TimeSpan Set { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Set;
    }
}
