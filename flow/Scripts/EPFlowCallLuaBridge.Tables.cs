/*
 * Turns the data of talks into Lua tables. CommonTalkTable and ModelTalkTable describe the
 * speakers with SetList and SetLook and add the line itself with SetDialog, which wraps
 * DialogTable; a plain dialog uses DialogTable alone. A builder returns its outer table undisposed
 * for the caller to dispose, while inner tables are disposed here once they hang in their parent.
 */
using Orvex;
using Orvex.Module;
using VeltEngine.Lua;

namespace Weftwright.Logic;

// The tables in which scripts get what is said, and by whom.
partial class EPFlowCallLuaBridge
{
    /// <summary>
    /// Marks an empty talker slot in DialogueContentRes.
    /// </summary>
    const int Nobody = -1;

    /// <summary>The speaker's own feeling, or the one of the character in the tables.</summary>
    public static long GetEmoId(ModelDialogueSpeakerRes speaker) => SpeakerLooks.Feeling(speaker.id, speaker.emo);

    static LuaTable DialogTable(DialogueContentRes res, bool ignoreVoice)
    {
        var table = NewTable();
        using (var talkers = NewTable())
        {
            // Counts the talkers found rather than the slots, so the list has no gaps: the ids 5,
            // -1, 7 become 5 at key 1 and 7 at key 2.
            var count = 0;
            foreach (var id in (ReadOnlySpan<int>)[res.talkerId, res.talker2Id, res.talker3Id])
                if (id != Nobody)
                    talkers.Set(++count, id);
            table.Set("NpcIdList", talkers);
        }
        table.Set("Content", Text(res.contentId, res.content));
        // Without an override scripts get an empty string, not null.
        table.Set("OverrideTalkerName", res.enableOverride ? Text(res.overrideTalkerId, res.overrideTalker) : "");
        table.Set("AudioPath", ignoreVoice ? "" : res.sonvex);
        table.Set("NeedWaitVoiceEnd", !string.IsNullOrEmpty(res.sonvex));
        table.Set("LipId", res.lipAnimation);
        table.Set("IsDisableLip", res.disableLip);
        table.Set("IsDialogShake", res.dialogShake);
        table.Set("CameraTemplateId", res.cameraTemplate);
        table.Set("ShowItemId", res.showItemId);
        return table;
    }

    static LuaTable CommonTalkTable(CommonDialogueContentRes data, bool isLast)
    {
        var table = NewTable();
        SetList(table, "SpeakerList", data.speakerList, static speaker =>
        {
            var entry = NewTable();
            entry.Set("SpeakerId", speaker.id);
            SetLook(entry, speaker.lookatType, speaker.lookatSpeaker, speaker.lookatPoint, speaker.lookatPosition);
            entry.Set("ActionId", speaker.action);
            // Sends the speaker's feeling as it stands in the data, whereas ModelTalkTable asks
            // GetEmoId for it.
            entry.Set("NewEmotionId", speaker.emo);
            SetList(entry, "AnimList", speaker.actionList, static name => name);
            return entry;
        });
        SetDialog(table, data.content);
        table.Set("IsLast", isLast);
        return table;
    }

    static LuaTable ModelTalkTable(ModelDialogueContentRes data)
    {
        var table = NewTable();
        table.Set("DialogChangeType", (int)data.dialogueType);
        SetList(table, "SpeakerList", data.speakerList, static speaker =>
        {
            var entry = NewTable();
            entry.Set("SpeakerId", speaker.id);
            entry.Set("SpeakerPosId", (int)speaker.position);
            entry.Set("SpeakerPosOffset", speaker.posOffset);
            entry.Set("SpeakerHeightOffset", speaker.heightOffset);
            entry.Set("SpeakerPosFade", speaker.posFade);
            SetLook(entry, speaker.lookatType, speaker.lookatSpeaker, speaker.lookatPoint, speaker.lookatPosition);
            SetList(entry, "ActionList", speaker.actionList, static name => name);
            // SpeakerLooks picks between the two animations by the speaker's id. The male one also
            // goes out unchanged under its own key.
            entry.Set("IdleAnimation", SpeakerLooks.Choose(speaker.id, speaker.idleAnimation, speaker.maleIdleAnimation, false));
            entry.Set("MaleIdleAnimation", speaker.maleIdleAnimation);
            entry.Set("NewEmotionId", GetEmoId(speaker));
            return entry;
        });
        SetDialog(table, data.content);
        table.Set("CameraChangeType", (int)data.cameraChangeType);
        table.Set("CameraPos", data.cameraPos);
        table.Set("CameraRotEuler", data.cameraRot);
        return table;
    }

    // Scripts count from 1.
    static void SetLook(LuaTable speaker, LookatType type, int index, string? point, Vector3 position)
    {
        speaker.Set("LookAtType", (int)type);
        // An index of 0 in the data becomes 1 here.
        speaker.Set("LookAtSpeakerIndex", index + 1);
        speaker.Set("LookAtPointName", point);
        speaker.Set("LookAtPos", position);
    }

    /// <summary>
    /// The content must not be null, as DialogTable reads its fields at once. The voice is never
    /// ignored on this way; only OpenCommonTalkDialogUI offers that choice.
    /// </summary>
    static void SetDialog(LuaTable table, DialogueContentRes? content)
    {
        using var dialog = DialogTable(content!, false);
        table.Set("DialogData", dialog);
    }

    /// <summary>
    /// Writes the list under the key, with entries from 1 upwards. A null list gives an empty
    /// table, so the key is set in either case. What write returns belongs to this method: it must
    /// be a fresh table or a plain value, not a table the caller still needs.
    /// </summary>
    static void SetList<T, TEntry>(LuaTable table, string key, List<T>? list, Func<T, TEntry> write)
    {
        using var entries = NewTable();
        for (var i = 0; i < (list?.Count ?? 0); i++)
        {
            // Tables are disposed after they are stored; for names the cast gives null and nothing
            // is disposed.
            var entry = write(list![i]);
            entries.Set(i + 1, entry);
            (entry as LuaTable)?.Dispose();
        }
        table.Set(key, entries);
    }

    /// <summary>
    /// Needs a running Lua client and leaves the disposing to the caller. The builders are called
    /// by way of Send, which has checked for the client before.
    /// </summary>
    static LuaTable NewTable() => LuaClient.GetMainState().NewTable<LuaTable>();

    /// <summary>What the text files say, or what stands in the flow itself.</summary>
    internal static string? Text(int id, string? otherwise) => StringPoolManager.Instance.FlowGet(id) is { Length: > 0 } text ? text : otherwise;
}
