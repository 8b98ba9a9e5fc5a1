/*
 * Follows the banner from the publisher's answer to the opened page. The test puts the picture
 * into the image cache beforehand, lets Init ask for the adverts twice, first forbidden and then
 * allowed, and looks at the banner through AdsManager, which decides on its visibility.
 */
using System.Security.Cryptography;

namespace Grimsquad.Tests.Services;

/// <summary>Tests the banner for other games, which only code outside this repository starts.</summary>
public sealed class LinkAdsTests : Screens.MenuFixture
{
    [Fact]
    public void TheBannerAppearsWithAPictureIfThePublisherAllowsIt()
    {
        // A red pixel as PNG, which was downloaded before
        var red = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg==");
        string digest = Convert.ToHexStringLower(MD5.HashData(red)), flag = "false", opened = "";
        using var publisher = new LoopbackPublisher(folder);
        // The flag is read anew for each request, so changing the variable is enough for the
        // second Init.
        publisher.answer = (path, _) => path.EndsWith("getAdTag") ? $$"""
            {"flag":{{flag}},"partner_ratio":100,"partnerad":[{"index":7,"filelist":[{"ad_img_url":"http://127.0.0.1:9/","md5":"{{digest}}"}]}]}
            """ : null;
        OpenMenu();
        Directory.CreateDirectory(Path.Combine(Folders.cache, "Imgs"));
        // The file's name is the digest that the answer gives, so the picture comes from the cache
        // and its address needn't answer.
        File.WriteAllBytes(Path.Combine(Folders.cache, "Imgs", digest), red);
        var banner = Canvas.Create("Adverts", static _ => { }, 0).AddRect<Image>("Banner", Place.Center(0, 0, 50, 50));
        var adverts = new SceneObject("Links").Add<LinkAds>(added => added.linkObj = banner);
        AdsManager.inst.linkAds = adverts;

        adverts.Init();
        RunUntilAnswered();
        Assert.False(IsShown());
        flag = "true";
        adverts.Init();
        RunUntil(() => banner.sprite != null);
        Assert.True(IsShown());
        RunFrames(2);
        // The banner was created with 50 × 50 and has taken the size of its picture, 1 × 1.
        Assert.Equal(new Vector2(1), banner.rectTransform.size);

        // Notes the address instead of opening a browser, and reports success because the text
        // isn't empty.
        Outside.open = address => Task.FromResult((opened = address.AbsoluteUri) != "");
        adverts.OnLinkClicked();
        Outside.open = static _ => Task.FromResult(false);
        Assert.Contains("openadurl", opened);
        AdsManager.inst.ToggleLinkAd(false);
        Assert.False(banner.sceneObject.activeSelf);

        // This is more than a question: it asks the manager to show the banner first, and then
        // tells whether that was granted.
        bool IsShown()
        {
            AdsManager.inst.ToggleLinkAd(true);
            return banner.sceneObject.activeSelf;
        }
    }
}
