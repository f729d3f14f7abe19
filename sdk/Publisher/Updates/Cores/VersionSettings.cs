/*
 * Turns a settings text in JSON into one typed record that says which task is wanted, for which
 * program and folder, and within which limits. Read does all of it in one pass and gives null when
 * the text is no JSON, lacks a required value or holds one of the wrong kind.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvor.Plugins.Updates;

/// <summary>What the version core is asked for.</summary>
sealed record VersionSettings(VersionTask Task, string Host, uint Channel, string Program, string Folder, string Arriving, int MostTasks, int MostParts, long SmallestPart)
{
    const int Check = 19, Program_ = 20, GrayProgram = 22;

    /// <summary>Null for a text that says something else.</summary>
    public static VersionSettings? Read(string json)
    {
        try
        {
            var settings = JsonNode.Parse(json)!;
            var version = settings["basic_version"]!;
            // The first of the three sections that exists wins. With none of them, the first look
            // into it throws, and the answer is null.
            var files = settings["full_diff"] ?? settings["filelist_check"] ?? settings["basic_diffupdata"]!;
            // Type 20 or 22 gives Program, 19 gives Check and any other number, 18 for example,
            // gives Code. Missing limits fall back to one task, one part and the largest long.
            return new(
                settings["m_update_type"]!.GetValue<int>() switch { Program_ or GrayProgram => VersionTask.Program, Check => VersionTask.Check, _ => VersionTask.Code },
                version["m_server_url_list"]![0]!.GetValue<string>(), version["nimbra_service_id"]!.GetValue<uint>(), version["m_cur_app_version_str"]!.GetValue<string>(),
                files["m_ifs_save_path"]?.GetValue<string>() ?? "", settings["log_save_path"]!.GetValue<string>(),
                files["m_max_dl_task"]?.GetValue<int>() ?? 1, files["m_max_dl_per_task"]?.GetValue<int>() ?? 1, files["m_min_dl_gap_size"]?.GetValue<long>() ?? long.MaxValue);
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or InvalidOperationException or FormatException or ArgumentException)
        {
            return null;
        }
    }
}
