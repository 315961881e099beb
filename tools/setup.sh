# Sourced by ./play and ./test: brings in the packages that are missing and builds. Quick when nothing has changed.
# Two at once would spoil each other's files, so each step holds a lock.
mkdir -p build

packages=(
    g++ cmake ninja-build ccache mold pkg-config
    libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri libfreetype-dev libharfbuzz-dev libwebp-dev libpng-dev
    libopenal-dev libsndfile1-dev libcurl4-openssl-dev nlohmann-json3-dev libgtest-dev libgmock-dev
    libbox2d-dev libavcodec-dev libavformat-dev libavutil-dev libswscale-dev libswresample-dev
    # for the content builder
    librsvg2-dev libwoff-dev fonts-sil-andika
    sox abcmidi fluidsynth fluidr3mono-gm-soundfont
)

# Installs what dpkg doesn't know as installed. Without root it prints the command and stops.
install_packages() {
    flock 9
    local missing=()
    mapfile -t missing < <(comm -23 <(printf '%s\n' "${packages[@]}" | sort) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u))
    [ ${#missing[@]} -eq 0 ] || install "${missing[@]}"
    install_npm_packages
} 9>build/.lock

install() {
    if [ "$(id -u)" -ne 0 ]; then
        echo "Some packages are missing. Install them, then start again:"
        echo "  sudo apt-get update && sudo apt-get install --no-install-recommends $*"
        exit 1
    fi
    echo "Installing $*"
    apt-get update -qq
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null
}

# The picture sets and fonts from npm, in the versions that tools/bake/package.json names.
install_npm_packages() {
    local wanted=tools/bake/package.json folder=build/packages
    cmp -s "$wanted" "$folder/package.json" && return
    command -v npm >/dev/null || install npm
    echo "Installing pictures and fonts"
    rm -rf "$folder"
    mkdir -p "$folder.new"
    cp "$wanted" "$folder.new/"
    npm install --prefix "$folder.new" --no-package-lock --no-audit --no-fund --loglevel=error >/dev/null
    mv "$folder.new" "$folder"
}

# build FOLDER 'TARGET...' [CMAKE OPTION...]
build() {
    local folder=$1 targets=$2 quiet=--quiet
    shift 2
    flock 9
    if [ ! -f "$folder/build.ninja" ]; then
        echo "Building in $folder: the first time this takes a few minutes"
        cmake -S . -B "$folder" -G Ninja "$@" >/dev/null
    fi
    [ -t 1 ] && quiet=  # a person wants to see it move
    ninja -C "$folder" $quiet $targets
} 9>build/.lock
