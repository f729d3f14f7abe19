using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>Asks the account server. Who asks is shown by a token, and that nobody changed the question by a signature.</summary>
static partial class CorvaneRequest
{
    const int NoConnection = -1000, NoAnswer = -2000;
    const string Json = "application/json", Form = "application/x-www-form-urlencoded";

    public static void Post(string url, JsonObject? parameters, Action<CorvaneResponseModel>? onSuccess, Action<int, string>? onFail) =>
        Post(url, null, parameters, onSuccess, onFail);

    /// <param name="headers">For other servers: with headers of its own a request says nothing of this edition or its user.</param>
    public static void Post(string url, Dictionary<string, string>? headers, JsonObject? parameters, Action<CorvaneResponseModel>? onSuccess, Action<int, string>? onFail) =>
        PostRequest(url, headers, parameters, onSuccess, onFail).Forget();

    /// <summary>After so many seconds of the game's time.</summary>
    public static void Delay(float seconds, Action? action)
    {
        Run().Forget();

        async VeltTask Run()
        {
            await VeltTask.Delay((int)(seconds * 1000));
            action?.Invoke();
        }
    }

    public static string GetRealUrl(string url) => url.StartsWith("http", StringComparison.Ordinal) ? url : CorvaneUrl.GetHost() + url;

    static async VeltTask PostRequest(string url, Dictionary<string, string>? headers, JsonObject? parameters, Action<CorvaneResponseModel>? onSuccess, Action<int, string>? onFail)
    {
        url = GetRealUrl(url);
        if (!PublisherServer.IsSafe(url) || headers == null && CorvaneInitParam.GetParam() == null)
        {
            onFail?.Invoke(NoConnection, "There is no account server.");
            return;
        }
        var isForm = IsUrlEncode(headers, url);
        var body = isForm ? WriteForm(parameters) : PublisherJson.Write(parameters);
        using var request = PublisherServer.Limit(WebRequest.Post(url, Encoding.UTF8.GetBytes(body), isForm ? Form : Json));
        var sent = headers ?? (IEnumerable<KeyValuePair<string, string>>)Sign(url, GetCorvaneHeader(), parameters == null ? "" : body);
        foreach (var (name, value) in sent)
            if (name != "Content-Type")
                request.SetHeader(name, value);
        await request.Send();
        PrintRequest(url, request, sent, parameters);

        if (request.Result != WebResult.Success)
        {
            onFail?.Invoke(request.ResponseCode == 0 ? NoConnection : (int)request.ResponseCode, request.Error ?? "");
            return;
        }
        if (request.Data.Length == 0)
        {
            onFail?.Invoke(NoConnection, "Empty response from server.");
            return;
        }
        var answer = new CorvaneResponseModel(request.Text);
        // Something between here and the server may answer with a page of its own.
        if (headers == null && answer.originalObject?.ContainsKey("code") != true)
            onFail?.Invoke(NoAnswer, "Request Failed!");
        else if (Succeeded(answer, out var code))
            onSuccess?.Invoke(answer);
        else
            onFail?.Invoke(code, answer.GetServiceMsg());
    }

    static bool Succeeded(CorvaneResponseModel answer, out int code)
    {
        try
        {
            return (code = answer.GetCode()) == 0;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            code = NoAnswer;
            return false;
        }
    }

    static bool IsUrlEncode(Dictionary<string, string>? headers, string url) =>
        headers?.GetValueOrDefault("Content-Type")?.Contains("urlencoded") == true || url.StartsWith(CorvaneUrl.CRRefreshTokenUrl_CR, StringComparison.Ordinal);

    static string WriteForm(JsonObject? parameters) => string.Join('&', (parameters ?? []).Select(field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(Text(field.Value))}"));

    static string Text(JsonNode? value) => value is JsonValue number && number.TryGetValue(out float real) && !number.TryGetValue(out int _)
        ? real.ToString("0.00", CultureInfo.InvariantCulture) : value?.ToString() ?? "";
}
