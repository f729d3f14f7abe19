using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using Orvex;

namespace COM.Corvane.PC;

/// <summary>An answer of the account server: a code, a message, and what was asked for.</summary>
sealed class CorvaneResponseModel
{
    const int NoAnswer = -2000;

    public readonly string? originalString;

    /// <summary>Null when the answer is no object.</summary>
    public readonly JsonObject? originalObject;

    /// <summary>Answers of other servers have no part of their own for it.</summary>
    public readonly JsonObject? dataObject;

    public CorvaneResponseModel(string? body)
    {
        originalString = body;
        if (body?.StartsWith('{') != true)
            return;
        try
        {
            originalObject = PublisherJson.Parse(body);
            dataObject = !originalObject.ContainsKey("data") ? originalObject : originalObject["data"] as JsonObject;
        }
        catch (JsonException e)
        {
            CorvaneDeviceUtil.LogError(e.Message);
        }
    }

    public int code { get; private set; }

    /// <summary>0 is a success. So is an answer without a code; the account server always gives one.</summary>
    public int GetCode() => code = originalObject != null ? CorvaneStringUtil.ValueFromDic<int>(originalObject, "code")
        : !CorvaneStringUtil.IsEmpty(originalString) && !originalString!.StartsWith('{') ? 0 : NoAnswer;

    public bool IsSuccess() => GetCode() == 0;

    public string GetServiceMsg() => originalObject?["msg"]?.ToString() ?? "Request Failed!";

    public string GetValue(string key) => dataObject?[key]?.ToString() ?? "";

    /// <summary>Null when the answer brings no user.</summary>
    public CorvaneUserModel? GetPcUserMd()
    {
        if (dataObject?.ContainsKey("accessToken") != true)
            return null;
        return new()
        {
            userId = Text("userId") ?? "",
            email = Text("userEmail"),
            accountToken = Text("accessToken") ?? "",
            accountType = (CorvaneAccountType)Number("accountType"),
            crUserId = "",
            userStatus = Number("userStatus"),
            isNeedVerifyCode = Number("isNeedVerifyCode") == 1,
            isNeedRelogin = Number("isNeedRelogin") == 1,
            boundProviders = Text("boundProviders"),
            crRefreshToken = Text("crRefreshToken"),
        };

        string? Text(string key) => CorvaneStringUtil.ValueFromDic<string>(dataObject, key);
        int Number(string key) => CorvaneStringUtil.ValueFromDic<int>(dataObject, key);
    }
}
