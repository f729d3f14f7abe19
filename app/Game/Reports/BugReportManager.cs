/*
 * Ties the bug report to the life of the game. Init hands BugReport its address and error limit,
 * rents the lists and starts loading the brush material; UnInit gives all of it back. The choices
 * for testers are read from the config table later, when their form opens or a first report has
 * been sent. CheckSendCD and UpdateSendCD share NextSendTime to keep reports apart.
 */
using COM.Corvane.SDK;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Orvex.BugReport;

/// <summary>Where reports go, how often somebody may send one, and what testers can choose in them.</summary>
public sealed class BugReportManager : ZMonoSingleton<BugReportManager>, IInitAsync
{
    const int MostErrors = 2000, Kind = 0, Pause = 1;
    const string Brush = "ui/material/bugreport";

    Material? mat_;
    ZCancelSource? cancelSource_;

    /// <summary>Kinds of reports, and who looks after each.</summary>
    public ZList<string> PipelineTypeNames = null!, PipelineQANames = null!, PipelineQANamesZH = null!;

    /// <summary>Seconds between two reports.</summary>
    public int SendCD = 600;

    /// <summary>
    /// On the clock of RealtimeSinceStartup. It starts at 0, so the first report need not wait.
    /// </summary>
    public float NextSendTime;
    /// <summary>
    /// True once the table has been read, so ShowUI and UpdateSendCD do not read it again.
    /// </summary>
    public bool InitConfig;

    /// <summary>Testers may report as often as they like.</summary>
    public static bool Inner => !GameContext.IsOfficalVersion;

    public string url => PublisherServer.Find(Inner ? "TestReport" : "Report");

    /// <summary>Draws on pictures; null until it is loaded.</summary>
    public Material? Mat => mat_;

    public override bool Init()
    {
        // Has to come before the filter below: Errors is created on first use and keeps the limit
        // it finds then.
        BugReport.Init(url, MostErrors);
        (PipelineTypeNames, PipelineQANames, PipelineQANamesZH) = (ZList<string>.Rent(8), ZList<string>.Rent(8), ZList<string>.Rent(8));
        if (BugReportFilterTableBase.GetTable(false) is { } filters)
            BugReport.Errors.Filter(filters.Values.Select(filter => filter.FilterStr));
        // Not awaited, so Init ends while the brush is still loading and Mat can be null for a
        // while.
        InitAsync().Forget();
        return base.Init();
    }

    public async VeltTask InitAsync()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        Material? loaded = null;
        try
        {
            loaded = await ZResLoader.Instance.LoadAssetAsync<Material>(Brush, cancelSource_.CreateToken());
            (mat_, loaded) = (loaded, mat_);
            ZCancelSource.Return(ref cancelSource_);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
        finally
        {
            // After a successful load the swap has put the earlier material here, so the old one
            // is released and the new one kept. After a cancelled or failed load this is null and
            // mat_ keeps what it had.
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
    }

    public override void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        ZList.Return(ref PipelineTypeNames!);
        ZList.Return(ref PipelineQANames!);
        ZList.Return(ref PipelineQANamesZH!);
        ZResLoader.Instance.ReleaseAsset(ref mat_);
        base.UnInit();
    }

    public void InitBugReportConfig()
    {
        InitConfig = true;
        // Emptied first, so a second reading does not double the entries.
        PipelineTypeNames.Clear();
        PipelineQANames.Clear();
        PipelineQANamesZH.Clear();
        foreach (var row in BugReportConfigTableBase.GetTable(false)?.Values ?? [])
        {
            // A value that is no whole number gives 0, which means no pause. Without such a row
            // SendCD keeps its value, and of several the last one counts.
            if (row.DataType == Pause)
                SendCD = int.TryParse(row.DataValue, out var seconds) ? seconds : 0;
            if (row.DataType != Kind)
                continue;
            // The three lists grow together, so one index means the same kind of report in each.
            PipelineTypeNames.Add(row.Desc);
            PipelineQANames.Add(row.DataValue);
            PipelineQANamesZH.Add(row.DataValue2);
        }
    }

    public bool CheckSendCD() => Inner || Time.RealtimeSinceStartup > NextSendTime;

    /// <summary>Somebody has sent a report.</summary>
    public void UpdateSendCD()
    {
        // Players never open the testers' form, which reads the table.
        if (!InitConfig)
            InitBugReportConfig();
        // Comes after the table is read, which may change SendCD. A report at second 100 with a
        // pause of 600 blocks players up to and including second 700.
        NextSendTime = Time.RealtimeSinceStartup + SendCD;
    }

    public void CaptureScreenAndShowUI(Action<Texture2D>? action) => BugReport.CaptureScreenAndShowUI(action);

    public Form GetDefaultForm() => BugReport.GetDefaultForm();

    public void Submit(Form form, Action<string?>? action) => BugReport.Submit(form, action);

    protected override void OnDestroy()
    {
        // UnInit returns what Init rented, so a component that was never initialized skips it.
        if (IsInitialized)
            UnInit();
        base.OnDestroy();
    }
}
