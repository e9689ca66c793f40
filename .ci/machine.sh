# What the commands in the root have in common. Sourced by them, with the root as working directory.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DEBIAN_FRONTEND=noninteractive

say() { printf '%s\n' "$*" >&2; }

# Commands given to this run when the script ends, the last one first.
at_end() {
    ending="$1; $ending"
    trap "$ending" EXIT
    trap 'exit 130' HUP INT TERM
}

# need "PATTERN OF DEBIAN PACKAGES" "WHAT FOR": installs them where that is allowed, else names them.
need() {
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        say "Installing $1 ($2)"
        { apt-get update && apt-get install -y --no-install-recommends $1; } </dev/null >"${TMPDIR:-/tmp}/quillmere-install.log" 2>&1 && return
        tail -n 5 "${TMPDIR:-/tmp}/quillmere-install.log" >&2
    fi
    say "Please install $1 ($2)."
    exit 1
}

has_library() { PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2>/dev/null | grep -q "$1"; }

need_tools() {
    if [ "$(uname)" = Linux ]; then
        has_library libicuuc.so || need '^libicu[0-9]+$' "dates and plurals of each language"
        has_library libGL.so.1 || need "libgl1 libgl1-mesa-dri" "drawing"
    fi
    dotnet --list-sdks 2>/dev/null | grep -q '^10\.' || { say "Please install the .NET 10 SDK: https://dotnet.microsoft.com/download"; exit 1; }
    command -v npm >/dev/null || { say "Please install Node.js with npm: fonts and icons come from its packages."; exit 1; }
}

# Installs what virtual screens need. A real one does where there is no virtual one.
need_virtual_screen() {
    [ "$(uname)" != Linux ] || [ -n "$DISPLAY" ] || command -v Xvfb >/dev/null || need xvfb "a virtual screen"
}

# Opens a virtual screen for this script, so that no window disturbs anybody.
need_screen() {
    need_virtual_screen
    [ "$(uname)" = Linux ] && command -v Xvfb >/dev/null || return 0
    number=$(mktemp)
    # The server picks a free number and writes it there once it is ready.
    Xvfb -displayfd 3 -screen 0 "${1:-1920x1080}x24" -nolisten tcp 3>"$number" >/dev/null 2>&1 &
    at_end "kill $! 2>/dev/null; rm -f $number"
    wait_for "$number" . "the virtual screen"
    export DISPLAY=":$(cat "$number")" ALSOFT_DRIVERS=null XDG_RUNTIME_DIR="${XDG_RUNTIME_DIR:-/tmp}"
}

# wait_for FILE PATTERN WHAT [PID]: until a line of the file matches. When the process ends before, its own words tell why.
wait_for() {
    tries=0
    until grep -q "$2" "$1" 2>/dev/null; do
        [ -z "$4" ] || kill -0 "$4" 2>/dev/null || { cat "$1" >&2; exit 1; }
        tries=$((tries + 1))
        [ $tries -le 1200 ] || { say "In vain waited for $3."; cat "$1" >&2; exit 1; }
        sleep 0.1
    done
}

# Builds client and server as players get them; "$client" is the game then.
build_game() {
    must dotnet publish client -c Release -v q -o client/bin/game
    must dotnet build server -c Release -v q
    client="$PWD/client/bin/game/Quillmere.dll"
}

# Runs quietly, unless it fails.
must() {
    output=$("$@" 2>&1 </dev/null) && return
    say "$output"
    exit 1
}

# Where the game keeps what is the player's own.
find_data() {
    if [ -z "$QUILLMERE_DATA" ]; then
        case "$(uname)" in
            Darwin) QUILLMERE_DATA="$HOME/Library/Application Support/Quillmere" ;;
            *) QUILLMERE_DATA="${XDG_CONFIG_HOME:-$HOME/.config}/Quillmere" ;;
        esac
    fi
    export QUILLMERE_DATA
    mkdir -p "$QUILLMERE_DATA"
    world="$QUILLMERE_DATA/practice-world.json"
}

# The server refuses a world that another one keeps. This tells so before a build changes the files of the running game.
need_free_world() {
    find_data
    command -v flock >/dev/null || return 0
    # One that is just ending has a moment for it.
    touch "$world.lock" || { say "The practice world cannot be kept in $QUILLMERE_DATA."; exit 1; }
    flock -w 2 "$world.lock" true || { say "Quillmere is open already. Close that window first, or play in another world: QUILLMERE_DATA=FOLDER ./play"; exit 1; }
}

# Starts the practice server, and the command in a folder whose connect.json leads to it. Server and folder end with it.
# What the server complains of, such as a world that cannot be saved, goes to the terminal.
on_practice_server() {
    find_data
    folder=$(mktemp -d)
    dotnet server/bin/Release/net10.0/Quillmere.PracticeServer.dll --port 0 --data "$world" --parent $$ >"$folder/server.log" </dev/null &
    at_end "kill $! 2>/dev/null; rm -rf '$folder'"
    wait_for "$folder/server.log" '^ready ' "the practice server" $!
    address=$(sed -n 's|^ready http://||p' "$folder/server.log")
    printf '{"prefs":"practice","primary":"%s","assets":"%s/","safe":""}\n' "${address%/}" "${address%/}" >"$folder/connect.json"
    (cd "$folder" && "$@")
}
