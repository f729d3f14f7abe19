/*
 * Fills in the clip and the feeling that a line leaves open, from the row that CharacterOf finds
 * for the speaker. Feeling does it for the one and Choose for the other, where the player's usual
 * clip is also fitted to the player's sex. Where no row is found, Feeling returns what it was
 * given and Choose an empty name.
 */
using Halvor;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Weftwright.Logic;

/// <summary>How people in talks stand and feel where their line does not say it.</summary>
static class SpeakerLooks
{
    /// <summary>The player has a character in the stories too.</summary>
    const int Player = 0, PlayerCharacter = 9;

    const string WomanMark = "_f_", ManMark = "_m_";

    public static int Feeling(int id, int emo) => emo <= 0 && CharacterOf(id) is { } character ? character.IdleEmo : emo;

    /// <param name="isInCutscene">people stand differently there</param>
    /// <returns>the clip; empty where nobody has one</returns>
    public static string Choose(int id, string? clip, string? manClip, bool isInCutscene)
    {
        // manClip counts only beside a clip; alone it is ignored.
        if (!string.IsNullOrEmpty(clip))
            return !string.IsNullOrEmpty(manClip) && IsMan(id) ? manClip : clip;
        var usual = CharacterOf(id) is { } character ? isInCutscene ? character.CutDialogueIdle : character.IdleAnimationClip : "";
        if (id is not (Player or PlayerCharacter))
            return usual;
        // For a man idle_f_01 becomes idle_m_01; a name without the mark stays as it is.
        var own = IsMan(Player) ? usual.Replace(WomanMark, ManMark) : usual.Replace(ManMark, WomanMark);
        return own == usual || ZResLoader.Instance.ExistAsset<AnimationClip>(own) ? own : usual;
    }

    static bool IsMan(int id)
    {
        // Without a player entity or model this is false, so the woman's clip is tried.
        if (id == Player)
            return ZEntityMgr.Instance.PlayerEnt?.Model?.ModelGender == EModelGender.EM;
        return NpcTableBase.Rows.TryGetValue(id, out var person, false) && ModelTableBase.Rows.TryGetValue(person.ModelID, out var body, false)
            && KindRow.Find((EModelType)body.ModelType, body.ModelTmpletID)?.Sex == (int)EModelGender.EM;
    }

    static PlotCharactersTableBase? CharacterOf(int id)
    {
        // Both player ids share row 9; a person missing from the table is looked up as 0.
        var character = id is Player or PlayerCharacter ? PlayerCharacter
            : NpcTableBase.GetTable(false) is { } people && people.TryGetValue(id, out var person, false) ? person.PlotCharactersId : 0;
        return PlotCharactersTableBase.GetTable(false) is { } characters && characters.TryGetValue(character, out var row, false) ? row : null;
    }
}
