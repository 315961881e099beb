# Sourced by ./play, ./test and ./bench: brings in the packages that are missing and builds. Quick when nothing has
# changed. Two at once would spoil each other's files, so each step holds a lock.

# What root builds here its owner couldn't renew, and what a child reaches as root isn't there the next time.
if [ ! -O . ] && [ "$(stat -c %U .)" = "${SUDO_USER:-}" ]; then
    echo "Start $0 without sudo: it asks for the password itself when it needs it."
    exit 1
fi
mkdir -p build
if [ -n "$(find build ! -type l ! -user "$(id -u)" ! -writable -print -quit 2>/dev/null)" ]; then
    echo "Another account has built here. To renew that, first type: sudo chown -R $(id -un) $(printf %q "$PWD/build")"
    exit 1
fi

# In the names of included files ninja can't read these signs, and builds everything anew each time.
case $PWD in *[\&\'\"\;^\`*?\|\<]*)
    echo "Each build takes minutes here, because of a sign such as & or ' in $PWD: better rename that folder." ;;
esac

is_disk_full() { [ "$(df --output=avail -m build | tail -1)" -lt 200 ]; }

is_building=
end() {
    local code=$?
    [ -z "$is_building" ] || save  # broken off
    # On a full disk each program complains of something else, at length.
    [ $code -eq 0 ] || ! is_disk_full || echo "The disk is full: make room, then start again."
}
trap end EXIT

packages=(
    g++ cmake ninja-build ccache mold pkg-config
    libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri libfreetype-dev libharfbuzz-dev libwebp-dev libpng-dev
    libopenal-dev libsndfile1-dev libcurl4-openssl-dev nlohmann-json3-dev libgtest-dev libgmock-dev
    libbox2d-dev libavcodec-dev libavformat-dev libavutil-dev libswscale-dev libswresample-dev
    libdecor-0-plugin-1-cairo  # a frame for the window where the desktop draws none
    # for the content builder
    librsvg2-dev libwoff-dev fonts-sil-andika
    sox abcmidi fluidsynth fluidr3mono-gm-soundfont
)

take_turn() {
    flock -n 9 && return
    echo "Another start is still at work here: this one goes on after it"
    flock 9
}

# Installs what dpkg doesn't know as installed.
install_packages() {
    take_turn
    local missing=()
    mapfile -t missing < <(comm -23 <(printf '%s\n' "${packages[@]}" | sort) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u))
    command -v npm >/dev/null || missing+=(npm)
    [ ${#missing[@]} -eq 0 ] || install "${missing[@]}"
    install_npm_packages
} 9>build/.lock

install() {
    local steps="apt-get update -qq &&
        DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $* >/dev/null"
    echo "Installing $*"
    if [ "$(id -u)" -eq 0 ]; then
        sh -c "$steps"
    elif id -nG | grep -qw sudo; then
        sudo -p "This needs your password: " sh -c "$steps"
    else
        echo "This needs the password of root"
        su - -c "$steps"
    fi || give_up "These packages couldn't be installed"
}

give_up() {
    echo "$1. Put right what is named above, or connect to the internet, and start again."
    exit 1
}

# The picture sets and fonts from npm, in the versions that tools/bake/package.json names. Nothing of them is run, and
# package-lock.json has their checksums; for other versions it is written by
#   npm install --prefix tools/bake --package-lock-only --omit-lockfile-registry-resolved
install_npm_packages() {
    local wanted=tools/bake/package.json folder=build/packages
    cmp -s "$wanted" "$folder/package.json" && return
    echo "Installing pictures and fonts"
    rm -rf "$folder.new"  # npm would take half a package of an interrupted start for a whole one
    mkdir "$folder.new"
    cp "$wanted" "${wanted%.json}-lock.json" "$folder.new/"
    npm ci --prefix "$folder.new" --ignore-scripts --no-audit --no-fund --loglevel=error \
        --fetch-retry-mintimeout=1000 --fetch-retry-maxtimeout=5000 >/dev/null ||
        give_up "The pictures and fonts didn't arrive"
    ! is_disk_full || exit 1  # npm cuts off what finds no room, and reports success
    sync -f "$folder.new"  # else a power cut could leave empty files under the name of whole ones
    rm -rf "$folder"
    mv "$folder.new" "$folder"
}

# A power cut leaves files empty or cut off that look finished to ninja and to the content builder. So until all is safe
# on the disk, a note names this run of the computer; in another run all that came after the note is made anew. (The
# packages from npm are safe before they get their place.)
unsaved=build/.unsaved
find_unsaved() { find build -type f -newer $unsaved ! -name '.*' ! -path 'build/packages/*' "$@"; }

begin_unsaved() {
    local run
    run=$(</proc/sys/kernel/random/boot_id)
    ! grep -qsx "$run" $unsaved || return 0  # an earlier start was killed
    if [ -e $unsaved ]; then
        echo "The computer went off before all was saved: that is made anew"
        find_unsaved -delete
    fi
    { echo "$run" >$unsaved; } 2>/dev/null || rm -f $unsaved  # what is finished can be played on a full disk, too
}

save() {
    [ ! -e $unsaved ] || [ -z "$(find_unsaved -print -quit)" ] || sync -f build
    rm -f $unsaved
    is_building=
}

# A wrong clock, or an archive from another time zone, leaves files from the future. With such a source ninja never gets
# done, and such a result it never renews.
leave_future() {
    find build -type f -newermt now -exec touch -d 2000-01-01 {} +
    find . \( -path ./build -o -path ./.git \) -prune -o -type f -newermt now -exec touch {} +
}

# build FOLDER 'TARGET...' [CMAKE OPTION...]
build() {
    local folder=$1 targets=$2 quiet=--quiet
    shift 2
    take_turn
    begin_unsaved
    is_building=yes
    leave_future
    # In a project that has been moved or copied, CMake's notes speak of another folder, and its links may be lost or have
    # become folders.
    if [ ! -f "$folder/build.ninja" ] || [ ! "$folder/include/engine/engine" -ef engine ] ||
        [ ! "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt")" -ef . ]; then
        echo "Building in $folder: the first time this takes a few minutes"
        rm -rf "$folder"/{include,build.ninja}  # the latter is written last: without it the next start does this again
        cmake --fresh -S . -B "$folder" -G Ninja "$@" >/dev/null
    fi
    [ -t 1 ] && quiet=  # a person wants to see it move
    # Compilers that don't fit in the memory would be killed: one takes up to 300 MB.
    local jobs=$(($(nproc) + 2)) room=$(awk '/^MemAvailable/ { print int($2 / 300000) + 1 }' /proc/meminfo)
    ninja -C "$folder" -j $((room < jobs ? room : jobs)) $quiet $targets
    save
} 9>build/.lock
