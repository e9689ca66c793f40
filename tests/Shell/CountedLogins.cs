using QM.SceneManagement;

namespace Tests.Shell;

/// <summary>Changes no scenes; only counts how often the start screen was asked for.</summary>
sealed class CountedLogins : IScenesManager
{
    public int Logins;
    public void LoadLogin() => Logins++;
    public void LoadScene(string name) { }
    public void LoadPostTutor(bool isWin) { }
    public void LoadAccountDialog() { }
    public void LoadUI() { }
    public void LoadCity() { }
    public void LoadBattler() { }
    public void LoadStrategicMap() { }
    public void LoadStrategicMapOrCityScene(string cityId) { }
}
