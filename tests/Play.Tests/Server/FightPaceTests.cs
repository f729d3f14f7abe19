/*
 * Plays fights in small steps of simulated time and checks which hits the server counts. An honest
 * client, whose reports may be late or bunched, must lose none; a changed one, which tries every
 * skill at every step, must gain little. Each use of a skill gets a new number from uuid, and its
 * report names that number. GoOn moves time on and brings the player to the golem again after each
 * step.
 */
extern alias server;

using System.Text.Json;
using server::VexorServer.Fights;
using server::Zproto;
using static Play.Tests.Server.Village;

namespace Play.Tests.Server;

/// <summary>A fight goes by the time that skills take, whatever clients say and however unevenly their reports arrive.</summary>
public sealed class FightPaceTests
{
    const int Golem = 42, Bullet = 21;
    /// <summary>
    /// Both in seconds: the step by which time goes on, and how long a fight lasts.
    /// </summary>
    const float Frame = 0.01f, Length = 8;

    /// <summary>The skill, its hit, and when the hit comes and something else can follow.</summary>
    static readonly (int Skill, int Slot, int Stage, int Event, float Hit, float End)[] combo =
        [(Blow, Sword, 0, 1, 0.27f, 0.33f), (1104, Sword, 0, 1, 0.23f, 0.3f), (1105, Sword, 0, 1, 0.52f, 0.75f)];

    /// <summary>Follows a dash, not another blow.</summary>
    static readonly (int Skill, int Slot, int Stage, int Event, float Hit, float End) rushBlow = (1106, Sword, 0, 1, 0.23f, 0.5f);

    readonly Village village = new(Golem);
    int uuid;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.3f, 0)]
    [InlineData(0.3f, 0.5f)]   // now and then nothing comes for half a second, then all at once
    public void All_honest_hits_count(float delay, float stall)
    {
        // Seconds from the beginning of one stall to that of the next.
        const float rhythm = 1.7f;
        var line = new Queue<(float At, Action Report)>();
        var (time, row) = (0f, 0);
        while (time < Length)
        {
            // Rows 1, 4, 7 and so on begin with the blow after a dash and end with the charge; the
            // others are the plain combo.
            foreach (var (skill, slot, stage, hit, strikes, end) in row % 3 == 1 ? [rushBlow, .. combo, (Charge, First, 1, 3, 0.68f, 0.85f)] : combo)
            {
                // The reports run long after this loop, when uuid and time have moved on, so each
                // keeps copies of its own.
                var (number, begun) = (++uuid, time);
                Say(time, () => village.Use(skill, slot, number));
                if (stage > 0)
                    Say(time + 0.45f, () => village.Player.EndStage(number, stage));
                Say(time + strikes, () => Assert.True(village.Report(skill, number, stage, hit), $"{skill} at {begun}"));
                time += end;
            }
            row++;
        }
        for (var now = 0f; line.Count > 0; now += Frame)
        {
            // Several reports can be due in one step, above all after a stall. Looking only at the
            // first is enough because they are queued in order of arrival.
            while (line.TryPeek(out var next) && next.At <= now)
                line.Dequeue().Report();
            GoOn();
        }

        void Say(float when, Action report)
        {
            var arrival = when + delay;
            // What arrives within a stall is put off to its end. With delay 0.3 and stall 0.5, a
            // report of 1.5 arrives at 1.8, which is 0.1 into the stall that began at 1.7, and so
            // comes at 2.2. The order stays as it was.
            line.Enqueue((arrival % rhythm < stall ? arrival - arrival % rhythm + stall : arrival, report));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_changed_client_is_a_second_ahead_at_most(bool repeats)
    {
        // Adds up the time that the counted blows would have taken an honest player, to be
        // compared with the time that has passed.
        var struck = 0f;
        for (var now = 0f; now < Length; now += Frame)
        {
            // Whatever is let through, and as often as it is.
            foreach (var (skill, slot, _, hit, _, end) in repeats ? [rushBlow] : combo)
                if (village.Player.Use(new() { Skillid = skill, SkillLevel = 1, SkillUuid = ++uuid, TargetUuid = village.Enemy.Uuid }, slot) == EErrorCode.ErrSuccess && village.Report(skill, uuid, 0, hit))
                    struck += end;
            GoOn();
        }
        // The upper bound is 8 seconds, the one second ahead and 0.75 for a last blow: 9.75. The
        // lower one makes sure that the server doesn't simply refuse nearly everything.
        Assert.InRange(struck, Length / 2, Length + 1 + combo[^1].End);
    }

    [Fact]
    public void Each_bullet_of_a_volley_strikes_once()
    {
        const int target = 7, small = 5, large = 6;
        using var volley = JsonDocument.Parse($$"""[{ "events": [{ "FakeBullet": { "bulletId": {{small}} } }, { "FakeBullet": { "bulletId": {{small}}, "beginTime": 0.2 } }, { "FakeBullet": { "bulletId": {{large}} } }] }]""");
        var cast = new Cast(1, new(1, 1, 0, 1, 0, 20, 20, 0, SkillLogic.Of(volley.RootElement)), 1, 0);
        for (var round = 0; round < 2; round++)
        {
            // One shot more than the volley holds is tried for each bullet: two small ones count
            // and the third doesn't, one large one counts and the second doesn't.
            foreach (var (bullet, count) in ((int, int)[])[(small, 2), (large, 1)])
                Assert.Equal([.. Enumerable.Repeat(true, count), false], Enumerable.Range(0, count + 1).Select(_ => cast.Shoot(target, bullet)));
            // Setting the stage makes the bullets count anew, so the second round expects the same
            // answers.
            cast.Stage = 0;
        }
    }

    /// <summary>The golem walks about.</summary>
    void GoOn()
    {
        village.Pass(Frame, Frame);
        // The player is put where the golem stands, so that its wandering doesn't carry it out of
        // his reach.
        village.Player.MoveInSkill(village.Enemy.Place.ToPosition(), null);
    }

    [Fact]
    public void A_swords_blow_is_no_bolt_and_a_charge_strikes_once()
    {
        village.Use(Blow, Sword, 1);
        Assert.False(village.Report(Bullet, 1, source: EDamageSource.FakeBullet));
        village.Pass(2);
        village.Use(Charge, First, 2);
        village.Pass(0.5f);
        village.Player.EndStage(2, 1);
        Assert.True(village.Report(Charge, 2, 1, 3));
        // Telling the end of stage 1 again must not bring the charge a second hit, even with half
        // a second between the tries.
        for (var i = 0; i < 3; i++)
        {
            village.Pass(0.5f);
            village.Player.EndStage(2, 1);
            Assert.False(village.Report(Charge, 2, 1, 3));
        }
    }
}
