/*
 * Turns a character into a record and back. Keep takes the snapshot, and Check throws on one that
 * lacks what play relies on. The constructor calls Restore for the data before it prepares for
 * fights, and Resume afterwards for what lies outside the data.
 */
using Google.Protobuf;
using VexorServer.Keeping;
using VexorServer.Quests;
using Zproto;

namespace VexorServer.World;

public sealed partial class Player
{
    /// <summary>As it is now. What the character was in the middle of is over when it comes back.</summary>
    internal KeptCharacter Keep()
    {
        // A copy, so that clearing the interaction leaves the living character's data alone.
        var data = Data.Clone();
        data.Interaction = null;
        return new(data.ToByteArray(), Outfit, Scene.Id, Place, pet == null ? 0 : Fox, [.. collected.Select(thing => new[] { thing.Step, (uint)thing.EntId })]);
    }

    /// <exception cref="InvalidDataException">Nobody could play it.</exception>
    internal static void Check(KeptCharacter kept)
    {
        var data = CharSerialize.Parser.ParseFrom(kept.Data);
        // Level indexes the levels table from 1, so 0 or one past its length would break Gain;
        // Resume reads two numbers from each collected entry.
        if (data is not { ItemPackage: { } items, RoleLevel: { } level, QuestList: not null, CutsState: not null, Pivot: not null, FishSetting: not null }
            || !items.Packages.ContainsKey(Bag) || level.Level < 1 || level.Level > levels.Length || kept.Collected.Any(thing => thing.Length != 2))
            throw new InvalidDataException("It is no character.");
    }

    /// <summary>Quests that the world no longer knows are forgotten.</summary>
    static CharSerialize Restore(KeptCharacter kept, CharSerialize made)
    {
        var data = CharSerialize.Parser.ParseFrom(kept.Data);
        (data.CharId, data.CharBase) = (made.CharId, data.CharBase ?? made.CharBase);
        (data.CharBase.CharId, data.CharBase.ShowId) = (made.CharId, made.CharId);
        // Goals looks up quest and step without a check, so unknown ones must go first. ToArray
        // allows removal during the loop.
        foreach (var quest in data.QuestList.QuestMap.Values.ToArray())
            if (!QuestTables.Quests.TryGetValue((int)quest.Id, out var rule) || !rule.Steps.ContainsKey((int)quest.StepId))
                data.QuestList.QuestMap.Remove(quest.Id);
            else
                ListGoals(quest);
        return data;
    }

    void Resume(KeptCharacter kept)
    {
        Outfit = kept.Outfit;
        // In another scene, or with a place that is not finite, he stays at Scene.Born, where the
        // constructor put him.
        if (kept.Scene == Scene.Id && kept.Place.IsFinite)
            Place = Target = kept.Place;
        foreach (var thing in kept.Collected)
            collected.Add((thing[0], (int)thing[1]));
        if (kept.Pet != 0)
            pet = new(this, kept.Pet);
    }
}
