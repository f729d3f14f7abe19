/*
 * Stores who holds the keyboard, the mouse and which joysticks as one JSON record, and hands them
 * back on loading. SaveControllerAssignments builds the record from the live players;
 * LoadControllerAssignmentsNow restores keyboard and mouse and then joysticks, as the load flags
 * allow. Joysticks are matched in up to two passes that share a list of those already given.
 * LoadJoystickAssignmentsDeferred repeats the joystick part at the end of a frame and saves the
 * result.
 */
using System.Collections;
using System.Text.Json;
using DAraz;
using Inputix;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

// Who holds which controllers.
public sealed partial class ZInputInputixDataStore
{
    /// <summary>
    /// The record's classes use public fields, which the serializer passes over by default. Writing
    /// and reading both need this option, or the data would be lost.
    /// </summary>
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    void SaveControllerAssignments()
    {
        var record = new ControllerAssignmentSaveInfo
        {
            players = [.. InputixDevices.Players.Select(player => new ControllerAssignmentSaveInfo.PlayerInfo
            {
                id = player.Id,
                hasKeyboard = player.Controllers.HasKeyboard,
                hasMouse = player.Controllers.HasMouse,
                joysticks = [.. player.Controllers.Joysticks.Select(joystick => new ControllerAssignmentSaveInfo.JoystickInfo
                {
                    instanceGuid = joystick.Identifier.Instance,
                    hardwareIdentifier = joystick.Identifier.Hardware,
                    id = joystick.Id,
                })],
            })],
        };
        Keep(savetabKey_controllerAssignments, JsonSerializer.Serialize(record, withFields));
        LocalUserDataManager.Save();
    }

    ControllerAssignmentSaveInfo? LoadControllerAssignmentData()
    {
        if (Find(savetabKey_controllerAssignments) is not { Length: > 0 } text)
            return null;
        try
        {
            // A record without players counts as none. Entries inside it may still be null, which
            // Find and GiveBack allow for.
            return JsonSerializer.Deserialize<ControllerAssignmentSaveInfo>(text, withFields) is { players.Length: > 0 } record ? record : null;
        }
        catch (JsonException e)
        {
            // Damaged text ends like missing text, so the rest of the loading goes on.
            ZDebug.LogError(e, "{0} is damaged", savetabKey_controllerAssignments);
            return null;
        }
    }

    /// <summary>False when nothing is stored.</summary>
    bool LoadControllerAssignmentsNow()
    {
        if (LoadControllerAssignmentData() is not { } record)
            return false;
        LoadKeyboardAndMouseAssignmentsNow(record);
        if (loadJoystickAssignments)
            LoadJoystickAssignmentsNow(record);
        // Tells that a record was there, even if no joystick in it could be matched.
        return true;
    }

    void LoadKeyboardAndMouseAssignmentsNow(ControllerAssignmentSaveInfo record)
    {
        foreach (var player in InputixDevices.Players)
        {
            // A player missing from the record keeps what they hold.
            if (record.Find(player.Id) is not { } known)
                continue;
            if (loadKeyboardAssignments)
                player.Controllers.HasKeyboard = known.hasKeyboard;
            if (loadMouseAssignments)
                player.Controllers.HasMouse = known.hasMouse;
        }
    }

    /// <summary>First each joystick that is known for itself goes back, then those of the same make take the places of others.</summary>
    bool LoadJoystickAssignmentsNow(ControllerAssignmentSaveInfo? record)
    {
        // The deferred load passes null and has the record read here.
        record ??= LoadControllerAssignmentData();
        // Must come before the clearing below: with no joystick connected or no record, the
        // present holders stay as they are.
        if (InputixDevices.Joysticks.Count == 0 || record == null)
            return false;
        // Everybody lets go before anything is given back, otherwise present holdings would mix
        // with the stored ones.
        foreach (var player in InputixDevices.Players)
            player.Controllers.Clear(ControllerKind.Joystick);
        // Pairs each live joystick with the id it had in the record.
        List<(Joystick Joystick, int OldId)> given = [];
        // Exact matches go first, so that the looser pass cannot hand a known joystick to another
        // entry of the same make.
        GiveBack(record, given, FindJoystickPrecise);
        // Players may share a joystick, and its id then stands in the record twice. The first
        // entry with id 3 takes a free joystick of the make and is noted; the second finds 3 in
        // the list and gets the same one. Without a note, Find returns an empty pair, whose null
        // leads on to the search by make.
        if (allowImpreciseJoystickAssignmentMatching)
            GiveBack(record, given, info => given.Find(entry => entry.OldId == info.id).Joystick ?? FindJoystickImprecise(info, given));
        // Comes last, so that stored holders have had their turn.
        if (InputixDevices.Mapping.AutoAssignsJoysticks)
            InputixDevices.AutoAssignJoysticks();
        return true;
    }

    static void GiveBack(ControllerAssignmentSaveInfo record, List<(Joystick Joystick, int OldId)> given, Func<ControllerAssignmentSaveInfo.JoystickInfo, Joystick?> find)
    {
        foreach (var player in InputixDevices.Players)
            foreach (var info in record.Find(player.Id)?.joysticks ?? [])
            {
                if (info == null || find(info) is not { } joystick)
                    continue;
                // A shared joystick is noted once, yet added to each of its players below.
                if (!given.Exists(entry => entry.Joystick == joystick))
                    given.Add((joystick, info.id));
                player.Controllers.Add(joystick);
            }
    }

    /// <summary>
    /// An unset Guid would match any joystick that also lacks one, so it counts as unknown.
    /// </summary>
    static Joystick? FindJoystickPrecise(ControllerAssignmentSaveInfo.JoystickInfo info) =>
        info.instanceGuid == default ? null : InputixDevices.Joysticks.FirstOrDefault(joystick => joystick.Identifier.Instance == info.instanceGuid);

    /// <summary>One of the make that nobody has yet.</summary>
    static Joystick? FindJoystickImprecise(ControllerAssignmentSaveInfo.JoystickInfo info, List<(Joystick Joystick, int OldId)> given) =>
        string.IsNullOrEmpty(info.hardwareIdentifier) ? null : InputixDevices.Joysticks.FirstOrDefault(joystick =>
            string.Equals(joystick.Identifier.Hardware, info.hardwareIdentifier, StringComparison.OrdinalIgnoreCase) && !given.Exists(entry => entry.Joystick == joystick));

    /// <summary>More joysticks may come in the same frame.</summary>
    IEnumerator LoadJoystickAssignmentsDeferred()
    {
        deferredJoystickAssignmentLoadPending = true;
        yield return new WaitForEndOfFrame();
        deferredJoystickAssignmentLoadPending = false;
        // The input may have shut down during the wait.
        if (!InputixDevices.IsReady)
            yield break;
        LoadJoystickAssignmentsNow(null);
        // Renews the record with the ids and Guids of the joysticks now held.
        SaveControllerAssignments();
    }
}
