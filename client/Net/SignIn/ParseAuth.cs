using QMNet.Auth;
using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail through the login backend of some regions.</summary>
public sealed class ParseAuth(ParseSettings settings) : IBasicAuth
{
    private readonly ParseHttp _parse = new(settings);

    public void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail)
    {
        var wish = LoginAPI.AuthConfig.Wish;
        _parse.LogIn(email, password,
            known => WebRequest.Get(ServerUrl.Http($"auth")).AddRequestHeaders(known.GetHeaders()).Run(
                answer => LoginAPI.AuthConfig.TrySetAccount(wish, answer.Text("userId"), answer.Text("token"), LoginType.Parse, known.UserName) ? answer : null,
                _ => onComplete?.Invoke(),
                error => onFail?.Invoke(0, I18N.Instance.GetFailure(error))),
            error => onFail?.Invoke(error.code, I18N.Instance.GetFailure(error.error)));
    }

    public void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail)
    {
        var userId = UserAPI.userId;
        _parse.SignUp(email, password,
            known => WebRequest.Put(ServerUrl.Http($"auth/parse"), new ParseToken(known.UserId, known.UserToken))
                .AddRequestHeaders(new Dictionary<string, string> { ["userId"] = userId })
                .Run(_ =>
                {
                    LoginAPI.AuthConfig.Tie(userId, LoginType.Parse, known.UserName);
                    onCreate?.Invoke();
                }, error => onFail?.Invoke(0, I18N.Instance.GetFailure(error))),
            error =>
            {
                if (error.IsUserExists) onComplete?.Invoke();
                else onFail?.Invoke(0, I18N.Instance.GetFailure(error.error));
            });
    }
}
