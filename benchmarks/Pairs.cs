/*
 * Times 500 characters that are led by the hand over 20 frames against two bare ray casts for each
 * of them and each frame. Lead makes an entity scene, takes its ground from Physics.MakeGround,
 * puts leader and led in place through Add, and hands both loops to Result.Compare. After the
 * timing it asserts that the led components are still enabled and have a target position, so a run
 * in which nobody was led fails.
 */
using Jitter2.LinearMath;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Benchmarks;

static class Pairs
{
    /// <summary>Many who are led by the hand find their places on hilly ground. The peer only looks for the ground, twice for each.</summary>
    [Measure("company/hands")]
    public static Result Lead()
    {
        const int pairs = 500, frames = 20;
        const float reach = 10;
        using var world = new EntityScene(("GlobalTable", """{ "FemaleModelId": 1, "HandInHandDisParam": [0.6, 1, 0.4], "HandInHandShouldHeight": [1.4, 1.4] }"""));
        var (_, tree) = Physics.MakeGround();
        var random = new Random(1);
        var led = new SimulateHandInHandComp[pairs];
        var places = new JVector[pairs];
        for (var i = 0; i < pairs; i++)
        {
            // Both of a pair start at the same place, between 20 and 280 and so inside the 300
            // wide ground. The hills lie within 4 of Above, so a ray of 10 from Above + 5 gets
            // below their lowest point.
            var place = new Vector3(20 + random.NextSingle() * 260, Physics.Above + 5, 20 + random.NextSingle() * 260);
            // Leaders have the odd ids and the led the even ones: for i = 0, entity 1 leads entity
            // 2. The partner points back with the same 2 * i + 1.
            Add(2 * i + 1, place);
            var partner = Add(2 * i + 2, place);
            partner.SetAttr(EAttrLocalType.EMultiActionState, (int)EMultActionState.BeInvited);
            partner.SetAttr(EAttrLocalType.EHandInHandOtherEntType, (int)EEntityType.EntChar);
            partner.SetAttr(EAttrLocalType.EHandInHandOtherId, (long)(2 * i + 1));
            (led[i], places[i]) = (partner.GetComponent<SimulateHandInHandComp>()!, new(place.X, place.Y, place.Z));
        }
        var down = new JVector(0, -1, 0);
        // One operation is one character in one frame, 500 * 20 = 10,000 in a run.
        var result = Result.Compare(() =>
        {
            for (var frame = 0; frame < frames; frame++)
                foreach (var one in led)
                    if (one.Enabled)
                        one.Update(0.02f);
        }, () =>
        {
            for (var frame = 0; frame < frames; frame++)
                foreach (ref readonly var place in places.AsSpan())
                    for (var i = 0; i < 2; i++)
                        tree.RayCast(place, down, reach, null, null, out _, out _, out _);
        }, pairs * frames);
        Assert.True(Array.TrueForAll(led, one => one.Enabled && one.Host.GetLocalAttrVirtualTargetPos() != default));
        return result;
    }

    static ZEntity Add(int id, Vector3 place)
    {
        // There is nothing to be seen of it, which it says.
        var errors = Console.Error;
        Console.SetError(TextWriter.Null);
        var entity = ZEntityCreator.CreateEntity(EntityUuid.OfEntity(EEntityType.EntChar, id), EEntityType.EntChar)!;
        ZEntityMgr.Instance.AddEntity(entity);
        Console.SetError(errors);
        entity.SetLocalAttrVirtualPos(place);
        entity.SetAttrGoPosition(place);
        return entity;
    }
}
