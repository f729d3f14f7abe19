/*
 * Shows the configured splash entries one after another before the logo. checkSplashScreenData
 * shows the entry at the present index or, when there is none, closes the splash;
 * switchSplashScreen moves the index on and is called by the clock in updateSplashScreen or by the
 * video display. isShowSplashScreen_ decides whether Update drives the splash or the logo, so
 * closing the splash is what lets the logo start.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI;

namespace Orvex.Launch;

partial class GameEntry
{
    [SerializeField] SplashScreenConfig? splashScreenConfig_ = null;
    [SerializeField] RawImage? splashScreenImage_ = null;
    [SerializeField] RectTransform? splashScreenRoot_ = null;
    [SerializeField] SplashScreenVideoDisplay? splashScreenVideoDisplay_ = null;

    Scenode? goSplashTmplet_;
    SplashData? showSplashData_;
    bool isShowSplashScreen_;
    /// <summary>
    /// Index of the present entry in the configured list; the time below counts the seconds since
    /// that entry began.
    /// </summary>
    int showSplashScreenIndex;
    float showSplashScreenTime;

    void initSplashScreen()
    {
        showSplashData_ = null;
        showSplashScreenIndex = 0;
        showSplashScreenTime = 0;
        // Without these two objects no splash is shown and the logo starts directly. The methods
        // below use both without checking, so they rely on this return.
        if (!splashScreenRoot_ || !splashScreenVideoDisplay_)
            return;
        // Makes its player once.
        splashScreenVideoDisplay_!.Scenode.SetActive(true);
        // Hides again what was just switched on, before the first entry is looked up.
        closeSplashScreen();
        checkSplashScreenData();
    }

    void updateSplashScreen()
    {
        if (showSplashData_ == null)
        {
            closeSplashScreen();
            return;
        }
        showSplashScreenTime += Time.DeltaTime;
        // The clock runs for videos too, so a video entry is left by its Duration or by the
        // callback given to Play.
        if (showSplashScreenTime >= showSplashData_.Duration)
            switchSplashScreen();
    }

    void switchSplashScreen()
    {
        showSplashScreenIndex++;
        showSplashScreenTime = 0;
        checkSplashScreenData();
    }

    /// <summary>Shows the present entry of the list; behind the last one the logo's turn comes.</summary>
    void checkSplashScreenData()
    {
        var entries = splashScreenConfig_?.splashScreenDataList;
        // A null entry ends the show like the end of the list: of "A, null, B" only A is seen.
        if (entries == null || showSplashScreenIndex >= entries.Count || entries[showSplashScreenIndex] is not { } entry)
        {
            closeSplashScreen();
            return;
        }
        // Set before showSplashScreen, because setSplashScreenSize reads the size from this field.
        showSplashData_ = entry;
        isShowSplashScreen_ = true;
        logoRoot_?.SetActive(false);
        showSplashScreen(entry);
    }

    void showSplashScreen(SplashData entry)
    {
        // One entry follows another without closeSplashScreen, so the previous one has to be
        // cleared here.
        clearSplashScreen();
        if (entry.ShowType == SplashScreenType.Video)
        {
            var display = splashScreenVideoDisplay_!;
            setSplashScreenSize(display.Scenode);
            display.CurSplashData = entry;
            display.Scenode.SetActive(true);
            display.Play(entry.VideoPath, switchSplashScreen);
        }
        else if (entry is { ShowType: SplashScreenType.Tmplet, Tmplet: { } template })
        {
            setSplashScreenSize(splashScreenRoot_!.Scenode);
            splashScreenRoot_.Scenode.SetActive(true);
            goSplashTmplet_ = Instantiate(template, splashScreenRoot_);
        }
        // The background is shown for each type. An entry that is neither a video nor has a
        // template shows just this colour for its Duration.
        if (splashScreenImage_)
        {
            splashScreenImage_!.Scenode.SetActive(true);
            splashScreenImage_.color = entry.BgColor;
        }
    }

    void closeSplashScreen()
    {
        showSplashData_ = null;
        isShowSplashScreen_ = false;
        logoRoot_?.SetActive(true);
        clearSplashScreen();
    }

    /// <summary>
    /// Leaves the splash data alone, so that it can also run between two entries. The template's
    /// copy is destroyed and forgotten, so the next call does not destroy it again.
    /// </summary>
    void clearSplashScreen()
    {
        if (splashScreenImage_)
            splashScreenImage_!.Scenode.SetActive(false);
        splashScreenRoot_!.Scenode.SetActive(false);
        splashScreenVideoDisplay_!.Scenode.SetActive(false);
        if (goSplashTmplet_)
            Destroy(goSplashTmplet_!);
        goSplashTmplet_ = null;
    }

    void setSplashScreenSize(Scenode target)
    {
        // A target without a SplashScreenFit keeps the size it has.
        if (showSplashData_ == null || target.GetComponent<SplashScreenFit>() is not { } fit)
            return;
        fit.ResourceStandaloneSize = showSplashData_.ResourceStandaloneSize;
        fit.SetScreenFit();
    }
}
