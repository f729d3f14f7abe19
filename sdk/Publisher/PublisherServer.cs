using System.Text.Json;
using System.Text.Json.Nodes;
using Orvex.Utility;
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>Where desktops reach the publisher, and how they ask. <c>content/builtin/publisher.json</c> names the address.</summary>
public static class PublisherServer
{
    const int Seconds = 15, LongestAnswer = 1 << 20;

    static string? address;
    static JsonObject? settings;

    /// <summary>Empty in a build without one.</summary>
    public static string Address
    {
        get => address ??= Setting("Server");
        internal set => address = value;
    }

    /// <summary>Where another of its services is. One that is only a path lies on the server itself.</summary>
    public static string Find(string service) => Setting(service) is var place && place.StartsWith("http", StringComparison.Ordinal) ? place : Address + place;

    /// <summary>Only this machine may be asked openly.</summary>
    public static bool IsSafe(string url) => WebAddress.IsSafe(url);

    /// <summary>Null when nothing useful was answered: no object, too much, too late, or a way elsewhere.</summary>
    public static async VeltTask<JsonObject?> Ask(string path)
    {
        if (!IsSafe(Address + path))
            return null;
        using var request = Limit(WebRequest.Get(Address + path));
        await request.Send();
        if (request.Result != WebResult.Success)
            return null;
        try
        {
            return JsonNode.Parse(request.Text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    internal static WebRequest Limit(WebRequest request)
    {
        (request.Timeout, request.MaxBytes, request.FollowRedirects) = (Seconds, LongestAnswer, false);
        return request;
    }

    static string Setting(string name) => (settings ??= BuiltIn.Load<LoadedText>("publisher") is { } file ? PublisherJson.Parse(file.Text) : [])[name]?.GetValue<string>() ?? "";
}
