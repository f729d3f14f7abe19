using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvor.Plugins.Updates;

/// <summary>What the resource core works with.</summary>
sealed record GlobbinSettings(string Folder, string Host, uint Product, double MostBytesInSecond, int MostTasks, int MostParts, long SmallestPart, bool IsThorough)
{
    const long GapSize = 0x40000;

    /// <summary>Null for a text that says something else.</summary>
    public static GlobbinSettings? Read(string json)
    {
        try
        {
            var settings = JsonNode.Parse(json)!;
            var tuning = JsonNode.Parse(settings["download_config_dic"]!.GetValue<string>());
            return new(
                settings["res_dir"]!.GetValue<string>(), settings["globbin_server"]!.GetValue<string>(), settings["globbin_product_id"]!.GetValue<uint>(),
                settings["max_down_speed"]!.GetValue<uint>(), settings["max_down_task"]!.GetValue<int>(), settings["max_download_pertask"]!.GetValue<int>(),
                Math.Max(GapSize, tuning?["OptiHttpConfig_uAverageShardingSize"]?.GetValue<long>() ?? 0), settings["need_fileRestore"]!.GetValue<bool>());
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }
}
