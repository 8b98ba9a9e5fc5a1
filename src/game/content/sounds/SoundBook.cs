namespace Grimsquad.Content.Sounds;

/// <summary>Every clip that the game has.</summary>
public static class SoundBook
{
    public static IEnumerable<AudioClip> All => SoundTable.Records().SelectMany(record => record.sounds).Concat(ZombieVoices.All.SelectMany(v=>new[]{new AudioClip(v.name+" groan 1",()=>v.Groan().At(-30)),new AudioClip(v.name+" snarl 1",()=>v.Snarl().At(-26)),new AudioClip(v.name+" rise 1",()=>v.Rise().At(-28)),new AudioClip(v.name+" grunt 1",()=>v.Grunt().At(-28))}));
}
