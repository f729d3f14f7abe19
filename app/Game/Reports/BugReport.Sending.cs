/*
 * Sends a filled form to the report server as a web form with several sections. Submit starts the
 * work and returns at once; the outer Send guards the inner one, which checks the address, posts
 * what SectionsOf builds and returns the error text. Init has to come first, because it sets the
 * address. The form's picture is used up by the sending.
 */
using System.Globalization;
using System.Text;
using DAraz;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.BugReport;

partial class BugReport
{
    const int SendTime = 60;

    /// <param name="form">its picture goes with it</param>
    /// <param name="callBack">gets what went wrong, or null</param>
    public static void Submit(Form form, Action<string?>? callBack)
    {
        if (mInited)
            Send(form, callBack).Forget();
        else
            ZDebug.LogError("Pls Call Init First ！");
    }

    /// <summary>
    /// Turns both ways of failing into one result: a returned error text goes on as it is, and an
    /// exception is logged and replaced by its message.
    /// </summary>
    static async VeltTask Send(Form form, Action<string?>? callBack)
    {
        string? error;
        try
        {
            error = await Send(form);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "No report was sent");
            error = e.Message;
        }
        finally
        {
            // Runs after success and failure alike, and before the callback, which therefore must
            // not use the picture any more.
            VeltObject.Destroy(form.screenShot);
        }
        callBack?.Invoke(error);
    }

    static async VeltTask<string?> Send(Form form)
    {
        // A refused address comes back as text, like a failed request, so the callback learns of
        // both in the same way.
        if (!WebAddress.IsSafe(mURI))
            return $"{mURI} is no safe address for reports";
        using var web = WebRequest.Post(mURI, SectionsOf(form));
        web.Timeout = SendTime;
        await web.Send();
        return web.Error;
    }

    /// <summary>Their names are the server's.</summary>
    internal static List<FormSection> SectionsOf(Form form)
    {
        List<FormSection> sections = [];
        Add("title", form.description);
        Add("desc", form.description);
        Add("reporter", form.username);
        Add("machine", SystemInfo.DeviceModel);
        Add("platform", SystemInfo.OperatingSystem);
        Add("version", GameContext.AppVersion);
        Add("AppVersion", GameContext.AppVersion);
        Add("AppBuildNumber", Number(GameContext.AppBuildNumber));
        Add("Version", GameContext.Version);
        Add("CSharpVersion", GameContext.KodelVersion);
        Add("CSharpBuildNumber", Number(GameContext.KodelBuildNumber));
        Add("ResVersion", GameContext.ResourceVersion);
        Add("ResBuildNumber", Number(GameContext.ResourceBuildNumber));
        Add("ResPatchVersion", GameContext.ResourcePatchVersion);
        Add("ResPatchBuildNumber", Number(GameContext.ResourcePatchBuildNumber));
        Add("serveraddr", GameContext.ServerAddr);
        Add("branch", createAllRepositoryInfo());
        Add("ExpectResult", form.expectResult);
        Add("ExpectTime", form.expectTime);
        Add("CC", form.cc);
        Add("PipelineType", form.pipelineType);
        Add("PipelineQA", form.pipelineQA);
        Add("PipelineQAzh", form.pipelineQAzh);
        Add("PriorityType", form.priorityType);
        Add("OnlySubmitLog", form.onlySubmitLog.ToString());
        // The log goes as a file of bytes. Unlike the values passed to Add, trackback must not be
        // null: GetBytes would throw, and the report would end as an error.
        sections.Add(new("log", Encoding.UTF8.GetBytes(form.trackback), "log.dat", "application/octet-stream"));
        // The second test asks the engine whether the picture still exists, as a destroyed object
        // is not null in C#. Without a picture the section is left out.
        if (form.screenShot is { } picture && picture)
            sections.Add(new("img", ImageCodec.Png(picture), "img.png", "image/png"));
        return sections;

        // A null value becomes an empty section, so the server gets the same text fields with
        // every report.
        void Add(string name, string? value) => sections.Add(new(name, Encoding.UTF8.GetBytes(value ?? "")));

        static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
    }
}
