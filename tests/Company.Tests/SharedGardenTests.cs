/*
 * Has two players furnish one garden, the owner through the client here and the other through
 * scripts in a second client. The variable question holds the script that client is asked, and
 * seen its last answer, normally a sorted list of the furniture. First the owner saves alone, then
 * both edit together. Each time the server's pieces are awaited before the other client's list, so
 * a change is known to be stored before it is looked for there.
 */
extern alias server;

using Orvex.Utility;
using Orvex.ZGame.Home;
using Play.Tests.Company;
using Play.Tests.Homes;

namespace Company.Tests;

/// <summary>Two who live together, each with a client of his own.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedGardenTests
{
    static readonly Vector3 lawn = new(476, 40.6f, 407);

    [Fact]
    public void Both_furnish_at_once_and_see_what_the_other_keeps()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var estate = new Estate(world, "nina");
        using var friend = new SecondClient(world, "maya");
        var (question, seen) = (SecondClient.Rest, "");
        friend.Accompany(world, () => question, told => seen = told);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        var other = world.Server.Players.Single(one => one != estate.Owner);
        other.Order(Estate.Garden, 501);
        world.StepUntil(() => other.Scene == estate.Owner.Scene && other.IsInScene);
        // Kinds and places of all that he sees.
        question = SecondClient.Script + """
            local list, home = {}, require('play.homes').Service():GetHouseItemList(1) or {}
            for uuid, kind in pairs(home) do
                local at = Orvex.ZGame.ZEntityMgr.Instance:GetEntity(math.tointeger(uuid)):GetLocalAttrVirtualPos()
                table.insert(list, ('%d %.0f %.0f'):format(kind, at.x, at.z))
            end
            table.sort(list)
            return table.concat(list, ', ')
            """.ReplaceLineEndings(" ");
        world.Until(() => seen.Split(", ").Length == 4 && seen.Contains("501 472 424"));

        estate.Begin();
        estate.Place(Estate.Bench, lawn);
        Estate.Do("Save");
        world.Until(() => estate.House.Pieces.Count == 5);
        world.StepUntil(() => seen.Contains("501 476 407"));

        // Now both.
        Once("require('play.homes').Begin()");
        world.Until(() => other.State == server::Zproto.EActorState.ActorStateHomelandEdit);
        estate.Place(Estate.Fence, lawn + new Vector3(0, 0, 5));
        var birdHouse = estate.House.Pieces.Values.Single(piece => piece.ItemId == Estate.BirdHouse).Uuid;
        // Doubled braces come out as single ones in an interpolated string, so Lua gets a table
        // with one Uuid.
        Once($"local home = require('play.homes').Service() home:SelectEntities({{ {birdHouse} }}) home:DestroyEntity() home:SaveEditingData()");
        Estate.Do("Save");
        // One piece added and one removed leave 5 as before, so the count alone proves nothing;
        // the missing bird house and the server's Uuids do.
        world.Until(() => estate.House.Pieces.Count == 5 && Estate.Pieces.Length == 5 && Estate.Pieces.All(piece => piece.BaseId != Estate.BirdHouse && piece.GetServerUuid() != 0));
        world.StepUntil(() => seen.Contains("503 476 412") && !seen.Contains("502"));

        // Borrows the question for one script and puts the list back only after "done" has come,
        // so the script has run by then.
        void Once(string script)
        {
            var look = question;
            question = $"{SecondClient.Script}{script} return 'done'";
            world.StepUntil(() => seen == "done");
            question = look;
        }
    }
}
