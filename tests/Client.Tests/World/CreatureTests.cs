/*
 * Puts the player near creatures and steps the world until one of them has turned its head, and
 * not its body, towards the player. Looks measures every loaded generic model in sight anew at
 * each step.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class CreatureTests(RunningGame game)
{
    [Fact]
    public void Creatures_keep_an_eye_on_who_comes_near()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        player.Teleport(new(257, 30, 338, 0));
        // Keeps the bound head of each model between steps, so that the bone is searched for only
        // until it is found.
        var heads = new Dictionary<ZModel, BoneTransformBinder>();
        // The body must point more than 20 degrees away while the face is within 10, so a creature
        // that happens to stand facing the player does not count.
        world.StepUntil(() => Looks().Any(look => Vector3.Angle(look.Ahead, look.Way) > 20 && Vector3.Angle(look.Face, look.Way) < 10));

        IEnumerable<(Vector3 Ahead, Vector3 Face, Vector3 Way)> Looks()
        {
            foreach (var uuid in player.Seen)
                if (ZEntityMgr.Instance.GetEntity(uuid)?.Model is { ModelType: EModelType.EGeneric, Loaded: true, ModelGoComp: { } body } model)
                {
                    var head = heads.GetValueOrDefault(model);
                    // A model without this bone is passed over and tried again at the next step.
                    if (head.IsNotBound && !body.TryBindTransform("Head_J", ref head))
                        continue;
                    heads[model] = head;
                    yield return (body.Forward, head.Rotation * Vector3.Forward, Eyes - head.Position);
                }
        }
    }

    static Vector3 Eyes => ZEntityMgr.Instance.PlayerEnt!.Model!.GetLookAtPosition();
}
