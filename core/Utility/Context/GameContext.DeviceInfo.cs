/*
 * Asks the entry service for its device rules as JSON and spreads the answer over static
 * properties. LoadGameDevicesData runs the attempts; Ask makes one request and turns any failure
 * into null, so the loop can go on. Domain and AppVersion must be set before the call, because
 * both go into the request.
 */
using DAraz;
using Newtonsoft.Json;
using VeltEngine;

namespace Orvex.Core;

partial class GameContext
{
    const int DeviceInfoAttempts = 3;
    const int PauseBetweenAttempts = 1000;

    /// <summary>
    /// Limits one request, not the whole load: three attempts can wait about nine seconds, pauses
    /// not counted.
    /// </summary>
    static readonly TimeSpan DeviceInfoTimeout = TimeSpan.FromSeconds(3);

    /// <summary>What the entry service says about devices. Dropped when the game has started.</summary>
    public static GameDeviceData? DeviceData { get; set; }

    /// <summary>The same as the service sent it.</summary>
    public static string? OriginDeviceData { get; set; }

    /// <summary>A store is looking at this version of the program.</summary>
    public static bool IsUnderReview { get; set; }

    public static string AurixWebURL { get; set; } = "";
    public static string HalcyraFriendsURL { get; set; } = "";

    /// <summary>Does nothing in a build that names no entry service.</summary>
    public static async VeltTask LoadGameDevicesData()
    {
        if (Domain.Length == 0)
            return;
        using var client = new HttpClient { Timeout = DeviceInfoTimeout };
        client.DefaultRequestHeaders.TryAddWithoutValidation("version", AppVersion);
        GameDeviceData? data = null;
        // Ends at the first answer that parses; a body that is just JSON null counts as a failed
        // attempt.
        for (var attempt = 1; data == null && attempt <= DeviceInfoAttempts; attempt++)
        {
            if (attempt > 1)
                await VeltTask.Delay(PauseBetweenAttempts, true);
            data = await Ask(client, attempt);
        }
        if (data == null)
        {
            ZDebug.LogError("[GameContext]LoadEntryData - HttpGet try:{0} data is null", DeviceInfoAttempts);
            return;
        }
        DeviceData = data;
        IsUnderReview = data.AppReviewStatus;
        // An address missing from the answer keeps its earlier value, but an empty one replaces
        // it.
        AurixWebURL = data.AurixWebURL ?? AurixWebURL;
        HalcyraFriendsURL = data.HalcyraFriendsURL ?? HalcyraFriendsURL;
    }

    static async VeltTask<GameDeviceData?> Ask(HttpClient client, int attempt)
    {
        try
        {
            var text = await client.GetStringAsync(Domain + "_deviceinfo");
            var data = JsonConvert.DeserializeObject<GameDeviceData>(text);
            // Comes after the parsing, so malformed JSON leaves the earlier text in place.
            OriginDeviceData = text;
            return data;
        }
        catch (Exception e)
        {
            ZDebug.LogError("[GameContext]LoadEntryData - HttpGet try:{0} failed:{1}", attempt, e);
            return null;
        }
    }
}
