/*
 * Fights one enemy through keyboard and mouse events until either side is down, and returns a
 * report of the fight. In each frame Fight checks for the end, then Act decides between
 * approaching, striking and fleeing, and Flees tracks the enemy's slams. Go, Dash and Button pass
 * the wish for each key to Hold, which sends only changes. The fields for held keys therefore have
 * to match what was last sent.
 */
extern alias server;

using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Client.Tests;

/// <summary>
/// Fights as somebody does who never did before: clicks slowly, goes to the enemy with keys alone, never turns the view, runs from two
/// slams of three and eats nothing.
/// </summary>
sealed class Beginner(LocalWorld world, Player player)
{
    const int Slam = 1203, MissedWarning = 3;
    /// <summary>
    /// Click to Surprise and Longest are seconds; Near and Safe are distances to the enemy.
    /// </summary>
    const float Click = 0.8f, Press = 0.1f, Surprise = 0.7f, Near = 2.5f, Safe = 7, Longest = 240;

    static readonly KeyCode[] keys = [KeyCode.W, KeyCode.D, KeyCode.S, KeyCode.A];

    readonly bool[] held = new bool[keys.Length];
    bool isClicking, isDashing, isWarned;
    int warnings;
    float warnedAt;

    /// <summary>Until one of them falls.</summary>
    public FightReport Fight(ZEntity enemy)
    {
        var report = new FightReport();
        var begin = Time.Now;
        world.StepUntil(() =>
        {
            Assert.True(Time.Now < begin + Longest, $"{enemy.GetAttr<long>(EAttrType.AttrHp)} left, the player in {Walker.State} has {player.Health}");
            if (player.IsDead || IsOver(enemy))
                return true;
            Act(enemy, Time.Now - begin);
            report.Note(enemy, world.Frame);
            return false;
        });
        // Releases whatever is still held, or the keys would stay down after the fight.
        Go(0, false);
        Button(false);
        Dash(false);
        return report with { Seconds = Time.Now - begin, HasWon = !player.IsDead, Health = player.Health };
    }

    /// <summary>
    /// An enemy whose entity has already been removed counts as fallen too.
    /// </summary>
    static bool IsOver(ZEntity enemy) => ZEntityMgr.Instance.GetEntity(enemy.Uuid) == null || enemy.StateMachine.CurrentState == EActorState.ActorStateDead;

    void Act(ZEntity enemy, float time)
    {
        var way = enemy.GetLocalAttrVirtualPos() - Walker.Place;
        // Flees comes first because it counts slams as it runs; testing the distance first would
        // miss those that begin far away.
        var flees = Flees(enemy, time) && way.Length < Safe;
        // The angle is relative to the camera: with the camera at 0, an enemy along +X lies at 90,
        // which is D. Fleeing adds 180, which gives A.
        var yaw = Mathf.DeltaAngle(Camera.Main!.Transform.EulerAngles.Y, MathF.Atan2(way.X, way.Z) * Mathf.Rad2Deg + (flees ? 180 : 0));
        Go(yaw, flees || way.Length > Near);
        Dash(flees && time % Click < Press);
        // Down for the first 0.1 of each 0.8 seconds. Dash and Button depend on opposite values of
        // flees, so they never press together.
        Button(!flees && time % Click < Press);
    }

    bool Flees(ZEntity enemy, float time)
    {
        var slams = enemy.StateMachine.CurrentState == EActorState.ActorStateSkill && enemy.GetSkillId() == Slam;
        // Counts a slam only in its first frame. Slams 1 and 2 are fled from after 0.7 seconds,
        // the third is missed, and so on.
        if (slams && !isWarned)
            (warnings, warnedAt) = (warnings + 1, time);
        isWarned = slams;
        return slams && warnings % MissedWarning != 0 && time > warnedAt + Surprise;
    }

    /// <param name="yaw">seen from the camera; keys know eight directions</param>
    void Go(float yaw, bool goes)
    {
        // Keys lie 90 degrees apart and each covers 67.5 to either side, so neighbours overlap:
        // yaw 45 holds W and D, yaw 20 only W, since D is 70 away.
        for (var i = 0; i < keys.Length; i++)
            Hold(ref held[i], goes && MathF.Abs(Mathf.DeltaAngle(yaw, i * 90)) < 67.5f, InputKind.KeyDown, InputKind.KeyUp, (int)keys[i]);
    }

    void Dash(bool isDown) => Hold(ref isDashing, isDown, InputKind.KeyDown, InputKind.KeyUp, (int)KeyCode.LeftShift);

    void Button(bool isDown) => Hold(ref isClicking, isDown, InputKind.MouseDown, InputKind.MouseUp, 0);

    static void Hold(ref bool was, bool isDown, InputKind down, InputKind up, int key)
    {
        if (was != isDown)
            Input.Push(new((was = isDown) ? down : up, 0, key, 0, 0));
    }
}
